/*
 * Asks again and again what stands between the player and the fight, tries one way past it and
 * lets the game run for a Glance. Obstacle names a dialogue, a dialog or covered keys, and returns
 * nothing once a single key can be reached. The loop ends then, when the real time is used up, or
 * when the program quits.
 */
#include "way_out.h"

#include "engine/application.h"
#include "game_driver.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "pupil.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr double Glance = .3;  // seconds

// Between the player and the keys of the fight.
std::string Obstacle() {
    if (UIElementTutorial::IsTalking()) return fmt::format("dialogue {}", TutorialController::LastStep());
    if (const DialogModel* top = DialogManager::Instance()->LastOpened()) return top->DialogKey();

    std::vector<Node*> abilityKeys = GameDriver::FindAll("_joysticks");
    if (abilityKeys.empty()) return "a battle without its keys";

    // The player may have laid a key of his own over one of them.
    std::string why;
    for (const Node* key : abilityKeys)
        if (why = GameDriver::WhyUnreachable(*key); why.empty()) return "";
    return "a battle whose last key " + why;
}

void Struggle(int attempt) {
    if (UIElementTutorial::IsTalking()) return AnswerLine();
    // Even attempts press Escape and odd ones touch, so a dialog that ignores one way meets the
    // other next.
    if (attempt % 2 == 0) return GameDriver::Press(Key::Escape);
    if (const DialogModel* top = DialogManager::Instance()->LastOpened()) CloseByTouch(*top);
}
}

std::string TryToGetOut() {
    double end = GameClock::Get().RealNow() + LongestWayOut;
    for (int attempt = 0; !Application::Get().IsQuitting(); ++attempt) {
        std::string obstacle = Obstacle();
        if (obstacle.empty() || GameClock::Get().RealNow() > end) return obstacle;

        Struggle(attempt);
        GameDriver::PlayFor(Glance);
    }
    return "";
}
}
