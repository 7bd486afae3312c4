#include "dungeon_eq.h"

#include "battle/orv_entity.h"
#include "dungeon_formulas.h"
#include "enemies/monsters.h"
#include "engine/time/game_clock.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/boss_clock.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DungeonEq)

std::string DungeonEq::KingOf(int diff) {
    constexpr int kings = 7;
    return fmt::format("BossEq{}", diff % kings + 1);
}

Task<> DungeonEq::Init() {
    EqSummonBoss();
    Play();
    co_return;
}

void DungeonEq::EqSummonBoss() {
    std::string name = KingOf(ORVGame::Instance()->_diff);
    Vec2 place = ORVGame::Hero()->GetPosition() + NearPlace();

    // A king is a rank by himself: the level gives his strength as it is.
    auto [hp, attack] = StrengthOf(eStageType::Eq, Rank::Monster);
    _hiddenBoss = Utils::CreateHiddenMonster(name, hp, attack, place);
    Announce(place, Rank::Boss, [this] { RaiseBoss(); });

    auto controls = GameController::Instance();
    controls->SetActiveBossHealthPointBar(true);
    controls->RefreshBossHealthPointBar(*_hiddenBoss);
    controls->RefreshBossThum(*_hiddenBoss);
}

void DungeonEq::RaiseBoss() {
    _bossTimer = 0;
    BossClock::Instance()->Begin(Utils::GetEquipmentDungeonBossMaxTime());

    auto boss = std::exchange(_hiddenBoss, {});
    boss->GetNode().SetActive(true);
    boss->CallBackDeath([this](Entity&) { CallBackDeath(); });
}

void DungeonEq::OnFrame() {
    if (!_bossTimer) return;
    *_bossTimer += GameClock::Get().Delta();

    float maxTime = Utils::GetEquipmentDungeonBossMaxTime();
    BossClock::Instance()->Show(maxTime - *_bossTimer, maxTime);
    if (*_bossTimer < maxTime) return;

    Stop();
    ORVGame::Instance()->OnFailStage(eStageType::Eq, FailReason::TimeOut);
    GameUIController::ShowAlert("local_24");
}

void DungeonEq::CallBackDeath() {
    if (!play) return;

    Stop();
    ORVEntity::Instance()->EntityEnemyAllKill();  // those that he has called
    ORVGame::Instance()->StageClear({});
}

void DungeonEq::Stop() {
    SideRun::Stop();
    if (std::exchange(_bossTimer, {})) BossClock::Instance()->Stop();
    if (auto boss = std::exchange(_hiddenBoss, {})) ORVPool::PushToPool(boss->GetNode());
}
}
