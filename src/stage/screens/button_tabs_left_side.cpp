#include "button_tabs_left_side.h"

#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "effects/orv_sound.h"
#include "missions/screens/ui_mission.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(ButtonTabsLeftSide)

void ButtonTabsLeftSide::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    buttonShow->OnClick([this] { Show(); });
    buttonClose->OnClick([this] { Hide(); });
    buttonTask->OnClick([this] { OnClickTask(); });
    buttonPosts->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogInbox); });
    buttonSafeModeController->OnClick([] { SafeModeController::Instance()->OnSafeModeControllerTouch(true); });
    buttonSettings->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogSettings); });

    activeButton = buttonTask;
    ShowButtons();
}

void ButtonTabsLeftSide::UpdateButtonState() {
    if (ORVGame::StageType() == eStageType::Wave)
        activeButton = buttonTask;
    else
        activeButton = PlayerDataController::Instance()->Option().shopOpened ? buttonPosts : buttonSafeModeController;
    ShowButtons();
}

void ButtonTabsLeftSide::Show() {
    constexpr float FirstDelay = .2f, PopSeconds = .1f;
    isUnfold = true;
    ORVSound::PlaySound(UiSound::Open);
    ShowButtons();

    float delay = FirstDelay;
    for (auto& button : {buttonPosts, buttonSafeModeController, buttonSettings}) {
        Node& key = button->GetNode();
        Tweens::Get().KillAllOf(key);
        SpringFrom(key, 0, PopSeconds).Delay(delay);
        delay += PopSeconds;
    }
}

void ButtonTabsLeftSide::Hide() {
    isUnfold = false;
    ShowButtons();
}

// The active one, and unfolded all behind it.
void ButtonTabsLeftSide::ShowButtons() {
    bool isBehind = false;
    for (auto& button : {buttonTask, buttonPosts, buttonSafeModeController, buttonSettings, buttonClose}) {
        bool isActive = button.Get() == activeButton.Get();
        button->GetNode().SetActive(isActive || (isBehind && isUnfold));
        isBehind |= isActive;
    }
    buttonShow->GetNode().SetActive(!isUnfold);
}

void ButtonTabsLeftSide::OnClickTask() {
    if (PlayerDataController::Instance()->Option().taskOpened) {
        DialogManager::Instance()->Open(DialogType::DialogTask);
        return;
    }

    GameUIController::ShowAlert("quest_locked");
    if (UIMission* card = GameUIController::GetUIMission()) card->ShowNudge();
}
}
