#include "stone_dungeon.h"

#include "battle/entity_enemy.h"
#include "core/texts.h"
#include "enemies/monsters.h"
#include "engine/game_loop.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/battle_bars.h"
#include "stats/bonuses.h"
#include "stone.h"

namespace Orvane {
COMPONENT(StoneDungeon)

namespace {
constexpr int summonMaxWave = 10, AttackersPerWave = 10;
constexpr float SecondsBetweenWaves = 5;
}

Task<> StoneDungeon::Init() {
    constexpr int64_t plainHp = 10'000;
    constexpr Vec2 stonesPlace{0, 2.69f};

    summonTime = SecondsBetweenWaves;
    summonCnt = 0;
    _attackersLeft = summonMaxWave * AttackersPerWave;
    RefreshWaveText();
    GameController::Instance()->SetActiveSlider(eSliderInGameType::Stone, true);

    int64_t hp = plainHp + ToWhole<int>(Relic(RelicEffect::JewelDungeonStoneHp));
    _stone = Utils::CreateMonster("Stone", hp, /*damage=*/0, stonesPlace).Find<Stone>();
    _stone->CallBackDeath([this](Entity&) { OnStoneBroken(); });
    Play();
    co_return;
}

void StoneDungeon::OnFrame() {
    if (!play || summonCnt == summonMaxWave) return;
    summonTime += GameClock::Get().Delta();
    if (summonTime < SecondsBetweenWaves) return;

    summonTime = 0;
    ++summonCnt;
    RefreshWaveText();
    StoneSummonEntityEnemy();
}

void StoneDungeon::RefreshWaveText() {
    BattleBars::Instance()->_txtWave->SetSource(
        [wave = summonCnt] { return fmt::format("{}: {}/{}", ToLocalizedString("local_20"), wave, summonMaxWave); });
}

void StoneDungeon::StoneSummonEntityEnemy() {
    constexpr float secondsApart = .1f;
    for (int i = 0; i < AttackersPerWave; ++i) Later(float(i) * secondsApart, [this] { AnnounceAttacker(); });
}

void StoneDungeon::AnnounceAttacker() {
    constexpr float nearest = 8, furthest = 12, spread = 5;
    Random& random = GameLoop::Get().random;
    float side = random.Coin() ? 1 : -1;
    Vec2 place{side * random.Range(nearest, furthest), random.Range(-spread, spread)};
    Announce(place, Rank::Monster, [this, place] { RaiseAttacker(place); });
}

void StoneDungeon::RaiseAttacker(Vec2 place) {
    constexpr int sandstone = 1;  // never mistaken for the stone
    auto [hp, attack] = StrengthOf(eStageType::Stone, Rank::Monster);
    Entity& attacker = Utils::CreateMonster("EntityEnemy8", hp, attack, place);
    Utils::SetMonsterSkin(attacker, sandstone);
    attacker.CallBackDeath([this](Entity&) { OnAttackerDead(); });
    attacker.Find<EntityEnemy>()->SetStoneTarget(*_stone);
}

// Counted, for the field looks empty in the frame in which the last attacker rises.
void StoneDungeon::OnAttackerDead() {
    if (!play || --_attackersLeft > 0) return;

    SideRun::Stop();
    _stone->_protected = true;  // from what is still in the air
    ORVGame::Instance()->StageClear({});
}

void StoneDungeon::OnStoneBroken() {
    constexpr float mourningSeconds = 2;
    if (!play) return;

    SideRun::Stop();
    Later(mourningSeconds, [] { ORVGame::Instance()->OnFailStage(eStageType::Stone, FailReason::StoneBroken); });
}

void StoneDungeon::Stop() {
    SideRun::Stop();
    if (auto stone = std::exchange(_stone, {})) stone->RemoveObject();
}
}
