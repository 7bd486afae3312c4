#include "server_wait.h"

#include "common_loading_controller.h"
#include "engine/time/tween.h"
#include "game_ui_controller.h"

namespace Orvane {

ServerWait::ServerWait(float seconds, std::string complaint, std::function<void()> release)
    : _state(std::make_shared<State>(std::move(complaint), std::move(release))) {
    CommonLoadingController::SetActive(true);

    // Not the overlay's own time-out, which its next user would cancel.
    After(seconds, [wait = *this] { ServerWait(wait).Fail(); }).Real();
}

bool ServerWait::End() {
    if (std::exchange(_state->isOver, true)) return false;

    CommonLoadingController::SetActive(false);
    if (_state->release) _state->release();
    return true;
}

void ServerWait::Fail(const std::string& complaint) {
    if (End()) GameUIController::ShowAlert(complaint);
}
}
