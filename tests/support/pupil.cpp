#include "pupil.h"

#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "game_driver.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {

void AnswerLine() {
    constexpr double glance = .5;  // by then a dialog has slid in
    constexpr Vec2 corner{-520, 940};

    GameDriver::PlayFor(glance);
    if (!UIElementTutorial::IsTalking()) return;
    if (DialogManager::IsOpened(DialogType::DialogReward) || DialogManager::IsOpened(DialogType::DialogOfflineProgress))
        return CloseByTouch(*DialogManager::Instance()->LastOpened());

    ImageTutorial* target = ImageTutorial::Current();
    if (!target) return GameDriver::ClickAt(corner);

    std::string obstacle = GameDriver::WhyUnreachable(target->Key());
    if (obstacle.empty()) return GameDriver::Click(target->Key());
    LogInfo("The tutorial points at {}, which {}", target->tutorialEventKey, obstacle);
}

void FollowDialogue() {
    constexpr int mostAnswers = 100;
    for (int answers = 0; UIElementTutorial::IsTalking(); ++answers) {
        if (answers == mostAnswers)
            throw std::runtime_error(fmt::format("dialogue {} does not end", TutorialController::LastStep()));
        AnswerLine();
    }
}

void DoTheDash(float degrees) {
    constexpr Vec2 pull{200, 0};
    GameDriver::Drag("_joysticks[0]", pull.Rotated(degrees));
}

void CloseByTouch(const DialogModel& dialog) {
    constexpr Vec2 beside{-535, 700};
    constexpr double look = .5;  // a close key takes no hurried click, and another window may come meanwhile
    const std::string& name = dialog.DialogKey();
    GameDriver::PlayFor(look);

    for (const std::string& key :
         {name + "/_collect", name + "/normalRewardButton", name + "/_close", std::string("BarBottom/CloseButton")})
        for (Node* node : GameDriver::FindAll(key))
            if (GameDriver::WhyUnreachable(*node).empty()) return GameDriver::ClickAt(AreaOnScreen(*node).Centre());
    GameDriver::ClickAt(beside);
}
}
