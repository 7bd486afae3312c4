// The root of the HUD, and the way to it from everywhere: toasts, reward dialogs one after the other, icons that fly
// to their counter, and the lock on all input.
//
//   GameUIController::ShowAlert("alert_7");
//
// Its static operations do nothing where there is no HUD.
#pragma once
#include <functional>

#include "core/mono_singleton.h"
#include "rewards/reward_data.h"

namespace Orvane {

class GameUIController : public MonoSingleton<GameUIController> {
public:
    void Initialize();

    // Toasts. `intervalTime`: so many seconds longer than usual.
    static void ShowAlert(const std::string& key, float intervalTime = 0);
    static void ShowAlertText(const std::string& text, float intervalTime = 0);  // in the player's language already

    // Shows what has been paid already; after the rewards that are shown now, if there are any.
    static void ShowReward(eRewardDialogType type, std::string title, std::string subTitle, RewardDatas rewardList,
                           std::function<void()> closeCallBack = {});

    // No touch reaches the game from HideAll to ShowAll.
    static void HideAll();
    static void ShowAll();

    static bool IsSafeMode() { return Instance() && Instance()->safeMode; }
    bool safeMode = false;  // the idle screen is on

    Optional<Node> gameUICanvas;  // the HUD's canvas

    Event<> OnAutoButtonClicked, OnRushButtonClicked;

private:
    FIELDS()
};
}
