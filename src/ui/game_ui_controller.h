// The root of the HUD, and the way to it from everywhere: toasts, reward dialogs one after the other, icons that fly
// to their counter, and the lock on all input.
//
//   GameUIController::ShowAlert("alert_7");
//   GameUIController::SpawnFXGet("gold", 30, chest, gold);
//
// Its static operations do nothing where there is no HUD.
#pragma once
#include <deque>
#include <functional>

#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "rewards/reward_data.h"

namespace Orvane {

class DialogReward;
class FlyingIcon;
class UIMission;
enum class eBiweeklyEventPassPointRewardType;
enum class eSeasonTaskType;

class GameUIController : public MonoSingleton<GameUIController> {
public:
    void Initialize();

    // Toasts. `intervalTime`: so many seconds longer than usual.
    static void ShowAlert(const std::string& key, float intervalTime = 0);
    static void ShowAlertText(const std::string& text, float intervalTime = 0);  // in the player's language already
    static void HideAlert();
    static void HideOldAnswer();  // the alert, if it answered an earlier click
    static void ShowMissionAlert();
    static void HideMissionAlert();
    static void ShowRewardAlert(const std::string& title, const RewardDatas& rewards);
    static bool IsRewardAlertShown();
    static bool IsTellingOfGain();  // over the hero's name: that alert does, or a gauge of points

    // Shows what has been paid already; after the rewards that are shown now, if there are any.
    static DialogReward* ShowReward(eRewardDialogType type, std::string title, std::string subTitle,
                                    RewardDatas rewardList, std::function<void()> closeCallBack = {});

    // Flying icons. `key`: "gem_chest", "ability_point" or "dice"; "gold" or "gem", whose counter counts the `load` as
    // they land; "equipment", whose `load` is the piece's id.
    static void SpawnFXGet(const std::string& key, int count, const Node& from, uint64_t load = 0);
    static FlyingIcon* CreateGetFX(Vec2 from, Vec2 to, std::function<void()> tweenCompleteCallback,
                                   const std::string& pool);  // between two places of the screen
    static void CreateAbilityGetFX(Vec2 viewportPosition);

    // Its widgets
    static void UpdateTaskButtonState();
    static void UpdateVipPoint();
    static void AddSeasonPassPoint(eSeasonTaskType taskType, int taskValue);
    static void UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType pointRewardType, int multiple);
    static UIMission* GetUIMission();
    static void SetMoveInput(bool active);

    // Nothing is on the screen that a lesson or an offer would cover, interrupt or hide behind.
    static bool IsScreenFree();

    // No touch reaches the game from HideAll to ShowAll.
    static void HideAll();
    static void ShowAll();

    // Trouble with the network
    void OpenNetworkErrorDialog();  // for good: it locks all input
    void ShowReconnect();
    void CloseReconnect() { reconnectRoot->SetActive(false); }
    static void OnClickExit();

    static bool IsSafeMode() { return Instance() && Instance()->safeMode; }
    bool safeMode = false;  // the idle screen is on

    struct BottomUI {
        int CurrentSelectedTabIndex = -1;
        void CloseOtherPanel() const;
    } bottomUI;

    Event<> OnAutoButtonClicked, OnRushButtonClicked;
    Event<> RefashScreenEvent;  // the window has another shape

    Optional<Node> gameUICanvas;         // the HUD's canvas
    Optional<Node> playerMoveInputRoot;  // where a finger steers the hero
    Optional<Node> controls;             // the battle's keys

protected:
    void OnCreated() override;

private:
    struct RewardRequest {
        eRewardDialogType type;
        std::string title, subTitle;
        RewardDatas rewardList;
        std::function<void()> closeCallBack;
    };
    static void OpenReward(DialogReward& dialog, RewardRequest request);
    void DequeueReservedRewardDialog();
    Routine RewardDialogWait(RewardRequest request);
    Routine ListeningScreenSize();
    static FlyingIcon* PopIcon(const std::string& pool, Vec2 at);

    std::deque<RewardRequest> reservedQueue;
    Ref<Node> _heardRewardDialog;  // whose closing lets the next request in

    Ref<Node> alert, missionAlert, rewardAlert;
    Ref<Node> vipPointUI, seasonPassPointUI, biweeklyPointPassUI;
    Ref<Node> FXRoot;
    Ref<Node> reconnectRoot, reconnectRect, dialogNetworkStopped;
    Ref<Button> reconnectButton;
    FIELDS(gameUICanvas, playerMoveInputRoot, alert, missionAlert, rewardAlert, FXRoot, reconnectRoot, reconnectRect,
           dialogNetworkStopped, reconnectButton, vipPointUI, seasonPassPointUI, biweeklyPointPassUI)
};
}
