// What rebirth and rush have in common: the battle ends, the hero flies off the island, and a stage is entered anew.
#include "abilities/cast_effects.h"
#include "battle/orv_pool.h"
#include "engine/ui/motions.h"
#include "game_controller.h"
#include "orv_game.h"
#include "screens/progress_root_wave.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr float CrouchSeconds = .3f;
constexpr float SkyHeight = 17, ClimbSeconds = 1.6f;  // above the trees at the island's far edge

void ShowGroundParts(RoleEntity& hero, bool areShown) {
    for (Node* part : {&hero._hpBar->GetNode(), hero._goShadow.Get(), hero._smokeTrail.Get()})
        part->SetActive(areShown);
}

// Their later steps come no more, and what they have hung on him would fly along below him.
void EndCasts(RoleEntity& hero) {
    hero.SetActiveTrail(false);
    for (Node* effect : std::vector(hero.GetNode().Children())) ORVPool::PushToPool(*effect);
    LightGround();
}
}

// Whatever fails in the air, the hero comes down in a running stage.
Task<> ORVGame::Fly(Task<> flight) {
    try {
        co_await flight;
    } catch (...) {
        ReportFailure(std::current_exception(), "a flight");
    }

    _isCoroutine = false;
    Land();
    _isRush ? CloseRushScreen() : SetActiveUiCanvas(true);
    co_await EnterStage(eStageType::Wave);
    if (auto panel = ProgressRootWave::Instance()) panel->RefreshUI();  // it still shows the stage that he left
    GameUIController::ShowAll();
}

Task<> ORVGame::LeaveBattle() {
    GameUIController::HideAll();
    SetActiveUiCanvas(false);
    CancelAfterClear();
    GameController::Instance()->ResetCoolTimes();
    EndPlay();
    StopDungeon();

    _isCoroutine = true;
    co_await Until([this] { return !_isChangeStage; });
    _isCoroutine = false;
    _recovery.Kill();
    _walkIn.Kill();
    _walkOn.Kill();
}

void ORVGame::TakeOff(Course course) {
    RoleEntity& hero = *_roleEntity;
    hero.ResetEntity();  // he may be in the middle of a cast, or of a fall
    EndCasts(hero);
    ShowGroundParts(hero, /*areShown=*/false);
    hero.SetDirection(course.way < 0 ? -1 : 1);
    hero.SetAnimation(eState::Return, {.loop = false});

    _flight = MoveYTo(hero._skeleton->GetNode(), course.lift, course.takeOffSeconds - CrouchSeconds)
                  .Delay(CrouchSeconds)
                  .Ease(Ease::InOutSine);
}

void ORVGame::FlyOff(Course course) {
    Node& hero = _roleEntity->GetNode();
    _roleEntity->SetAnimation(eState::Return_Loop);

    _flight.Complete();
    _flight = Sequence()
                  .Append(MoveXTo(hero, hero.Position().x + course.way, course.seconds))
                  .Join(MoveYTo(hero, SkyHeight, ClimbSeconds).Ease(Ease::InOutSine));
}

void ORVGame::Land() {
    RoleEntity& hero = *_roleEntity;
    _flight.Kill();
    hero._skeleton->GetNode().SetPosition({});
    ShowGroundParts(hero, /*areShown=*/true);
    hero._state = eState::None;
    hero.SetAnimation(eState::Idle, {.force = true});

    for (const auto* effects : {&_goReturnFx, &_goRushFx, &_goRushFxOld})
        for (const Ref<Node>& effect : *effects) effect->SetActive(false);
}
}
