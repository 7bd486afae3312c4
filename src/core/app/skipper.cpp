/*
 * Looks at the tutorial after each frame and makes at most one move: skip it, else turn a page,
 * else dash.
 */
#include "skipper.h"

#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "stage/game_controller.h"
#include "stage/screens/variable_joystick.h"

namespace Orvane {
namespace {
void Dash() {
    VariableJoystick& stick = *GameController::Instance()->_joysticks.front();
    // Played as a real touch: press at the stick's centre, push it in the dash's direction, let
    // go, all within one call.
    stick.OnPress(AreaOnScreen(stick.GetNode()).Centre());
    stick.Deflect(Vec2{1, 0}.Rotated(TutorialController::DashDegrees));
    stick.OnRelease({});
}

void Skip() {
    auto tutorial = TutorialController::Instance();
    // Frames without a tutorial are passed over.
    if (!tutorial) return;

    if (tutorial->MaySkip())
        tutorial->OnSkipFirstTutorial();
    else if (UIElementTutorial::IsTalking())
        TutorialController::NextPage();
    else if (tutorial->AwaitsAbility())
        Dash();
}
}

Skipper::Skipper() : _frameEnd(GameLoop::Get().onFrameEnd.Subscribe(Skip)) {}
}
