#include "safe_mode_controller.h"

#include "engine/scene/prefab.h"

namespace Orvane {
COMPONENT(SafeModeController)

void SafeModeController::OnSafeModeControllerTouch(bool) {
    // TODO: show or hide the idle screen.
}
}
