#include "dungeon_relics.h"

#include "battle/orv_entity.h"
#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"
#include "enemies/monsters.h"
#include "engine/game_loop.h"
#include "screens/dialog_dungeon_exit.h"
#include "screens/relics_panel.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/stage_formulas.h"
#include "stats/bonuses.h"
#include "stats/dungeon_stat_system.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(DungeonRelics)

namespace {
constexpr float SecondsBetweenGroups = 2;

Vec2 PlaceInShrine() {
    constexpr float nearest = 5;
    Random& random = GameLoop::Get().random;
    float side = random.Coin() ? -1 : 1;
    return {side * random.Range(nearest, Utils::MAP_SIZE.x), random.Range(-Utils::MAP_SIZE.y, 0.f)};
}

int64_t LessenedBy(RelicEffect relic, int64_t value) {
    return ToWhole<int64_t>(float(value) * (1 - Relic(relic) / 100));
}
}

Task<> DungeonRelics::Init() {
    maxTime = float(SpecDataController::GetOptionValue("SCROLL_DUNGEON_MAXTIME"));
    monsterExp = SpecDataController::GetOptionValue("SCROLL_DUNGEON_MONSTER_EXP");
    bossExp = SpecDataController::GetOptionValue("SCROLL_DUNGEON_BOSS_EXP");

    time = 0;
    point = 0;
    updateDuration = SecondsBetweenGroups;
    bossEntity = nullptr;

    RelicsPanel::Instance()->Show(*ORVGame::Instance()->_selectEnhanceData);
    GameController::Instance()->SetActiveSlider(eSliderInGameType::Relics, true);
    ShowPoints();
    Play();
    co_return;
}

void DungeonRelics::OnFrame() {
    if (!play) return;

    time += GameClock::Get().Delta();
    RelicsPanel::Instance()->ShowTime(time, maxTime);
    UpdateSummon();
}

void DungeonRelics::ShowPoints() const {
    int reached = std::min(point, maxPoint);
    GameController::Instance()->ValueChangeSlider(eSliderInGameType::Relics, float(reached) / float(maxPoint),
                                                  fmt::format("{}%", 100 * reached / maxPoint));
}

// --- Summoning

void DungeonRelics::UpdateSummon() {
    constexpr size_t crowd = 20;
    updateDuration += GameClock::Get().Delta();
    if (updateDuration < SecondsBetweenGroups) return;

    updateDuration = 0;
    if (ORVEntity::Instance()->_enemyTeamList.size() <= crowd) SummonMonster();
    if (!bossEntity || bossEntity->IsDeath()) SummonBoss();
}

void DungeonRelics::SummonMonster() {
    constexpr int fewest = 4, most = 6, kinds = 10;
    Random& random = GameLoop::Get().random;

    // The size is drawn anew at each monster, which makes the largest group the rarest.
    for (int i = 0; i < random.Range(fewest, most + 1); ++i) {
        std::string name = fmt::format("EntityEnemy{}", random.Range(1, kinds + 1));
        Vec2 place = PlaceInShrine();
        Announce(place, Rank::Monster, [=, this] { Raise(name, Rank::Monster, place); });
    }
}

void DungeonRelics::SummonBoss() {
    constexpr int kings = 5;
    std::string name = fmt::format("BossEq{}", GameLoop::Get().random.Range(1, kings + 1));
    Vec2 place = PlaceInShrine();
    Announce(place, Rank::Boss, [=, this] { bossEntity = Raise(name, Rank::Boss, place); });
}

Entity& DungeonRelics::Raise(const std::string& name, Rank rank, Vec2 place) {
    auto [hp, attack] = StrengthOf(eStageType::Relics, rank);
    Entity& enemy = Utils::CreateMonster(name, LessenedBy(RelicEffect::RelicDungeonMonsterHpPer, hp),
                                         LessenedBy(RelicEffect::RelicDungeonMonsterAttackPer, attack), place);
    enemy.CallBackDeath([this](Entity& dead) { CallBackDeathEenemy(dead); });
    return enemy;
}

// --- Its end

void DungeonRelics::CallBackDeathEenemy(const Entity& entity) {
    if (!play) return;

    point += entity.IsBoss() ? bossExp : monsterExp;
    ShowPoints();
    if (point < maxPoint) return;

    Stop();
    ORVEntity::Instance()->EntityEnemyAllKill();
    ORVGame::Instance()->StageClear({.IsBonus = time < maxTime});
}

void DungeonRelics::OnClickExit() {
    if (play) DialogDungeonExit::Ask([this] { ExitDungeon(); });
}

void DungeonRelics::ExitDungeon() {
    if (!play) return;

    Stop();
    ORVGame::Instance()->OnFailStage(eStageType::Relics, FailReason::Exit);
}

void DungeonRelics::Stop() {
    if (play) RelicsPanel::Instance()->Hide();
    SideRun::Stop();

    // Every stage reset comes here with the new kind of stage set: so the floor's buffs come on, and go again.
    RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();
    stats.dungeonStatSystem->floor = ORVGame::Instance()->_selectEnhanceData;
    stats.OnUpdateDungeonStats();
}
}
