// Into the stage of the opening, and out of it into the first wave.
#include "analytics/game_event_manager.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "field/follower_controller.h"
#include "missions/screens/ui_mission.h"
#include "missions/tutorial_controller.h"
#include "orv_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

Task<> ORVGame::StartTutorialLevel() {
    constexpr float untilWalk = .1f;

    auto tutorial = TutorialController::Instance();
    tutorial->HideCanvas();
    tutorial->FadeOut();
    GameUIController::SetMoveInput(false);
    GameUIController::GetUIMission()->Hide();

    _stageType = eStageType::Tutorial;
    RefreshBgm(_stageType);
    co_await ResetStage(/*delay=*/0, FadeInSeconds);
    tutorial->ShowCurtain();
    After(untilWalk, [this] { WalkIntoTutorial(); }).Of(*this);
}

void ORVGame::WalkIntoTutorial() {
    constexpr Stroll stroll{.way = 5, .seconds = 3};

    _roleEntity->GetNode().SetPosition(TutorialController::HerosMark - Vec2{stroll.way, 0});
    _walkIn = Walk(stroll).OnComplete([this] {
        _roleEntity->GetNode().SetPosition(TutorialController::HerosMark);
        _roleEntity->SetAnimation(eState::Idle, {.force = true});
        if (!TutorialController::Instance()->skipFirstTutorial) TutorialController::StartDialogue(Dialogue::Greeting);
    });
}

void ORVGame::ExitTutorial() {
    constexpr float black = 2, handOver = 2.1f, light = 2.5f, firstMission = 5;

    PlayerDataController::Instance()->GetGamePlayData().tutorialFinished = true;
    GameEventManager::AdjustCustomEvent::TutorialComplete();

    auto tutorial = TutorialController::Instance();
    tutorial->FadeIn();
    GameUIController::SetMoveInput(true);
    Sequence()
        .InsertCall(black, [tutorial] { tutorial->OnTutorialEnd(); })
        .InsertCall(handOver, [this] { EnterFirstStage(); })
        .InsertCall(light, [tutorial] { tutorial->FadeOut(); })
        .InsertCall(firstMission,
                    [] {
                        GameUIController::GetUIMission()->Show();
                        GameUIController::GetUIMission()->Unfold();
                    })
        .Of(*this);
}

Task<> ORVGame::EnterFirstStage() {
    TutorialController::Instance()->ShowCanvas();
    _stageType = eStageType::Wave;
    co_await EnterStage(eStageType::Wave);

    FollowerController::Instance()->forceCorrectMode = false;
    PlayerDataController::Instance()->AppendSave();
    GameEventManager::FirstEnterStage();
}
}
