#include "orv_game.h"

#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "engine/ui/user_interface.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(ORVGame)

void ORVGame::OnStarted() {
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Escape) OnBackKey();
    });
}

void ORVGame::OnBackKey() {
    // TODO: not while the tutorial holds its dialogues back, or has one waiting.
    if (MainController::Instance()->Initialized && !NetworkManager::Instance()->IsStopNetwork)
        DialogManager::Instance()->TryCloseDialog();
}

Task<> ORVGame::OnFailStage(eStageType, std::string) {
    // TODO: drop back, and enter the stage anew.
    co_return;
}
}
