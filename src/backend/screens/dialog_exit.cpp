#include "dialog_exit.h"

#include "backend/nakama_storage_api.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "missions/offline_reward_system.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(DialogExit)

namespace {
constexpr float SaveSeconds = 8, FarewellSeconds = .3f;

// Empty in the first minutes, when nothing goes on without the player.
std::string_view WhatItCosts() {
    switch (ORVGame::StageType()) {
        case eStageType::Wave:
        case eStageType::Tutorial:
            return OfflineRewardSystem::IsOpen() ? "exit_desc" : "";
        case eStageType::Master:
            return "exit_desc_trial";
        default:
            return "exit_desc_dungeon";
    }
}
}

void DialogExit::OnCreated() {
    buttonExitGame->OnClick([this] { OnClickExit(); });
    buttonSafeModeController->OnClick([this] { Safemode(); });
}

// A dungeon may end behind it.
void DialogExit::OnFrame() {
    std::string_view cost = WhatItCosts();
    if (_desc->GetKey() != cost) _desc->SetKey(std::string(cost));
    _desc->GetNode().SetActive(!cost.empty());
}

Task<> DialogExit::OnClickExit() {
    if (!PlayerDataController::Instance()->MayWrite()) co_return MainController::QuitGame();

    ServerWait wait(SaveSeconds, "exit_save_desc2");
    GameUIController::ShowAlert("exit_save_desc");
    auto answer = co_await NetRequestSetUserData::Request();
    // What another device has played since is not written over, however often he tries.
    if (!answer && !NakamaStorageApi::Instance()->IsPlayedElsewhere) co_return wait.Fail();
    if (!wait.End()) co_return;  // the player has gone on playing

    co_await RealSeconds(FarewellSeconds);  // the battle may stand still
    MainController::QuitGame();
}

void DialogExit::Safemode() {
    SafeModeController::Instance()->OnSafeModeControllerTouch(/*safeModeActive=*/true);
    Close();
}
}
