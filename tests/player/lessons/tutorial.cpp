// The tutorial: he reads every dialogue, presses what it points at, and does the opening's dash.
#include "core/main_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "missions/image_tutorial.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "player/player.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/pupil.h"

namespace Orvane {
namespace {
bool IsTalkedTo(const Player&) { return UIElementTutorial::IsTalking(); }

// At which the last dialogue has pointed in the end.
const Node* LastKey() {
    std::string_view target;
    for (const DialogueSpecData& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        if (line.group == TutorialController::LastStep()) target = line.focus_element_id;
    ImageTutorial* found = TutorialController::Instance()->FindTarget(target);
    return found ? &found->Key() : nullptr;
}

// Who has no habits of his own goes on with what he was shown, while it makes him stronger.
void Follow(Player& player) {
    constexpr int mostTaps = 60;
    constexpr double glance = .3;
    const RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();

    FollowDialogue();
    if (TutorialController::LastStep() == Dialogue::FirstBow) return;  // the same key would take it off again

    int64_t before = 0;
    for (int taps = 0; player.isGuideOnly && taps < mostTaps && stats.GetRoleForce() > before; ++taps) {
        const Node* key = LastKey();
        if (!key || !Player::WhyUnreachable(*key).empty()) return;

        before = stats.GetRoleForce();
        Player::Click(*key);
        Player::PlayFor(glance);
    }
}

bool IsInOpening(const Player&) { return TutorialController::IsTutorialMode() && !UIElementTutorial::IsTalking(); }

// Nothing else is to be done in it.
void GoAlongWithOpening(Player& player) {
    if (TutorialController::Instance()->AwaitsAbility()) DoTheDash(TutorialController::DashDegrees);
    player.PlayFor(.5);
}

const Taught tutorial({
    .habits = {{"follows a dialogue", Urge::AtOnce, 0, IsTalkedTo, Follow},
               {"goes along with the opening", Urge::AtOnce, 0, IsInOpening, GoAlongWithOpening}},
    .milestones = {{"opening_over", [](const Chronicle&) { return ORVGame::IsPlaying(); }}},
});
}
}
