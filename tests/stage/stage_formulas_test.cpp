#include "stage/stage_formulas.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"

#include "data/save/growth/growth_costs.h"
#include "data/tables/wave_curves.h"
#include "dungeons/dungeon_formulas.h"
#include "enemies/monsters.h"
#include "stage/dungeon_wave.h"
#include "stats/role_stat_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using enum eStageType;
using Cases = std::initializer_list<std::pair<int, int64_t>>;

struct Balance : RunningGame {
    Balance() { Play(); }

    static void Expect(const char* name, auto formula, Cases cases) {
        for (auto [given, wanted] : cases) EXPECT_EQ(int64_t(formula(given)), wanted) << name << " of " << given;
    }
};

TEST_F(Balance, CountsAndPricesStepWhereTheyShould) {
    Expect("monsters", Utils::GetWaveMonsterCnt, {{9, 10}, {10, 11}, {199, 29}, {200, 30}, {5000, 30}});
    Expect("gold", Utils::GetWaveGold, {{1, 100}, {500, 200}});
    Expect("rebirth stones", Utils::GetRebirthStone, {{539, 290}, {540, 298}});
    Expect("relic price", Utils::GetNeedRelicCreateCnt,
           {{0, 7}, {4, 13}, {5, 11}, {11, 29}, {12, 21}, {21, 68}, {22, 33}});
    Expect("equipment level", Utils::GetEquipmentLevelUpCost, {{49, 335}, {50, 1200}});
    Expect("dungeon gems", Utils::GetStoneDungeonReward, {{0, 30}, {14, 150}, {15, 0}});
}

TEST_F(Balance, StatsRaiseTheIncomeButNoStageTakesLessThanASecond) {
    Stat stat;
    stat.stage_gold_add_per = 50;
    stat.offline_add_speed = 1e6;
    main->GetRoleStatSystem().SetCachedValue(stat);

    EXPECT_EQ(Utils::GetWaveGold(1), 150);
    EXPECT_EQ(Utils::GetOfflineStageSec(), 1);
}

TEST_F(Balance, EachKindOfStageHasItsOwnMonsters) {
    SetOptions({{"middle_boss_hp_weight", 20}, {"middle_boss_atk_weight", 20}});
    WaveSpecData row = tables->GetWaveSpecData(50);

    struct Case {
        eStageType type;
        uint64_t level;
        bool isBoss;
        int64_t hp, attack;
    } cases[] = {
        {Wave, 50, false, row.hp, row.atk},
        {Wave, 50, true, row.hp * 20, row.atk * 2},
        {Relics, 9, false, Utils::GetWaveMonsterHp(360), Utils::GetWaveMonsterDamage(360)},
        {Relics, 10, true, 49 * Utils::GetWaveMonsterHp(600), Utils::GetWaveBossDamage(600) * 3 / 2},
        {Gold, 1, false, 20'000, 0},
        {Stone, 15, false, 250'000'000, 240},
        {Eq, 15, true, 4'000'000'000, 300'000},
        {Eq, 16, true, 12'000'000'000, 303'000},
        {Eq, 30, true, 1'900'000'000'000, 345'000},
        {Eq, 31, true, 0, 0},
        {Master, 16, true, 0, 0},
        {Master, 0, true, 0, 0},
    };

    for (auto [type, level, isBoss, hp, attack] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", NameOf(type), level));
        EXPECT_EQ(Utils::GetMonsterHp(type, level, isBoss), hp);
        EXPECT_EQ(Utils::GetMonsterAtkDamage(type, level, isBoss), attack);
    }
}

TEST_F(Balance, BossesStandAtEveryFifthStageAndAtEndsThatAreNotPassed) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_wave_reward = {{.id = 1, .wave = 23, .monster_id = 1}, {.id = 2, .wave = 40, .monster_id = 2}};
        spec.spec_option.push_back({0, "FIRST_BOSS_OPEN_STAGE", 10});
    });
    Data().LockBestLevel = 40;

    struct Case {
        uint64_t stage, best;
        int endBeaten;
        bool isBoss;
    } cases[] = {{5, 5, 0, false},  {9, 9, 0, false},   {10, 10, 0, true}, {15, 30, 0, true},
                 {23, 23, 0, true}, {23, 24, 0, false}, {40, 40, 0, true}, {40, 40, 1, false}};

    for (auto [stage, best, endBeaten, isBoss] : cases) {
        Data()._stageObscured = stage;
        Data()._bestStageObscured = best;
        Data().RepeatBestLevelNumber = endBeaten;
        EXPECT_EQ(DungeonWave::IsBossWave(), isBoss) << stage << " of " << best;
    }
}
}
}
