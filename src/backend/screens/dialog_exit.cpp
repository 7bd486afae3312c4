#include "dialog_exit.h"

#include "backend/nakama_storage_api.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "ui/common_loading_controller.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(DialogExit)

void DialogExit::OnCreated() {
    buttonExitGame->OnClick([this] { OnClickExit(); });
    buttonSafeModeController->OnClick([this] { Safemode(); });
}

Task<> DialogExit::OnClickExit() {
    if (!PlayerDataController::Instance()->MayWrite()) co_return MainController::QuitGame();

    CommonLoadingController::SetActive(true);
    GameUIController::ShowAlert("exit_save_desc");
    auto answer = co_await NetRequestSetUserData::Request();
    CommonLoadingController::SetActive(false);
    if (!answer) co_return GameUIController::ShowAlert("exit_save_desc2");

    PlayerDataController::Instance()->SetLastServerTimestamp(answer->timestamp);
    co_await RealSeconds(.3f);  // the battle may stand still
    MainController::QuitGame();
}

void DialogExit::Safemode() {
    SafeModeController::Instance()->OnSafeModeControllerTouch(/*safeModeActive=*/true);
    Close();
}
}
