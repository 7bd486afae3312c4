#include "game_ui_controller.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "engine/scene/prefab.h"

namespace Orvane {
COMPONENT(GameUIController)

void GameUIController::Initialize() {
    // TODO: hide the toast.
}

void GameUIController::ShowAlert(const std::string& key, float intervalTime) {
    if (Instance()) ShowAlertText(ToLocalizedString(key), intervalTime);
}

void GameUIController::ShowAlertText(const std::string&, float) {
    // TODO: show the toast.
}

void GameUIController::ShowReward(eRewardDialogType, std::string, std::string, RewardDatas, std::function<void()>) {
    // TODO: open the reward dialog, or queue the request.
}

void GameUIController::HideAll() { MainController::Instance()->SetInputLock(true); }

void GameUIController::ShowAll() { MainController::Instance()->SetInputLock(false); }
}
