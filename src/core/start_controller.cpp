/*
 * As soon as it is started, StartController loads the game scene.
 */
#include "start_controller.h"

#include "engine/game_loop.h"

namespace Orvane {
TRAIT(StartController)

void StartController::OnStarted() { GameLoop::Get().LoadScene(GAME_SCENE); }
}
