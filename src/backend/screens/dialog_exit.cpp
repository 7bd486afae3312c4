#include "dialog_exit.h"

#include "backend/nakama_storage_api.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "ui/common_loading_controller.h"

namespace Orvane {
COMPONENT(DialogExit)

void DialogExit::OnStarted() {
    buttonExitGame->OnClick([this] { OnClickExit(); });
    _stay->OnClick([this] { Open(false); });
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Escape && MainController::Instance()->Initialized) Open(!IsOpened());
    });
}

void DialogExit::Open(bool open) {
    _desc->SetKey("exit_desc");
    _root->GetNode().SetActive(open);
}

Task<> DialogExit::OnClickExit() {
    CommonLoadingController::SetActive(true);
    _desc->SetKey("exit_save_desc");
    auto answer = co_await NetRequestSetUserData::Request();
    CommonLoadingController::SetActive(false);
    if (!answer) co_return _desc->SetKey("exit_save_desc2");
    PlayerDataController::Instance()->SetLastServerTimestamp(answer->timestamp);
    co_await Seconds(.3f);
    MainController::QuitGame();
}
}
