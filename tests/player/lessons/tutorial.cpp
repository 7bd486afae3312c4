// The tutorial: he reads every dialogue, presses what it points at, and does the opening's dash.
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "player/player.h"
#include "stage/orv_game.h"
#include "support/pupil.h"

namespace Orvane {
namespace {
bool IsTalkedTo(const Player&) { return UIElementTutorial::IsTalking(); }

bool IsInOpening(const Player&) { return TutorialController::IsTutorialMode() && !UIElementTutorial::IsTalking(); }

// Nothing else is to be done in it.
void GoAlongWithOpening(Player& player) {
    if (TutorialController::Instance()->AwaitsAbility()) DoTheDash(TutorialController::DashDegrees);
    player.PlayFor(.5);
}

const Taught tutorial({
    .habits = {{"follows a dialogue", Urge::AtOnce, 0, IsTalkedTo, [](Player&) { FollowDialogue(); }},
               {"goes along with the opening", Urge::AtOnce, 0, IsInOpening, GoAlongWithOpening}},
    .milestones = {{"opening_over", [](const Chronicle&) { return ORVGame::IsPlaying(); }}},
});
}
}
