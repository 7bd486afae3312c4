#include "battle/fight.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "stats/buff_stat_system.h"
#include "stats/cc_type.h"
#include "stats/dungeon_stat_system.h"
#include "stats/reinforce_stat_system.h"
#include "stats/role_stat_system.h"
#include "stats/title_stat_system.h"
#include "support/battlefield.h"

namespace Orvane {
namespace {
struct StatsInBattle : Battlefield {
    StatsInBattle() { game._roleEntity = &hero; }

    RoleStatSystem& stats = main->GetRoleStatSystem();
    Fight& game = Fight::Instance() ? *Fight::Instance() : Make<Fight>();
    RoleEntity& hero = dynamic_cast<RoleEntity&>(Spawn("RoleEntity"));
};

TEST_F(StatsInBattle, BuffsCountWhileTheyLast) {
    stats.SetCachedValue({.hp = 1000, .buff_cnt_damage_per = 25});
    hero._ccEntity->PushBuff({._rNo = 1, ._ccType = eCCType::DamagePerUp, ._duration = 1, ._value1 = .5f});
    hero._ccEntity->PushBuff({._rNo = 2, ._ccType = eCCType::TechniqueAtkSpd, ._duration = 1});
    EXPECT_EQ(stats.buffStatSystem->value, (Stat{.attack_speed = 50, .attack_damage_per = 2 * .25f + .5f}));
    loop.Advance(1.1);
    EXPECT_EQ(stats.buffStatSystem->value, Stat::zero);
}

TEST_F(StatsInBattle, TheRelicDungeonFavoursTwoClassesOfWeapon) {
    stats.dungeonStatSystem->floor = std::make_shared<EnhanceDungeonData>(
        EnhanceDungeonData{.buff1 = 0, .buff2 = 7, .buff3 = 9, .weapon1 = 2, .weapon2 = 4});
    auto buffsIn = [&](eStageType stage, eWeaponClass carried) {
        game._stageType = stage;
        hero._weaponType = carried;
        stats.OnUpdateDungeonStats();
        return stats.dungeonStatSystem->value;
    };
    EXPECT_EQ(buffsIn(eStageType::Relics, eWeaponClass::Staff),
              (Stat{.defense = 50, .hp = 3000, .ability_cooltime_reduce = 30}));
    EXPECT_EQ(buffsIn(eStageType::Relics, eWeaponClass::Dagger), Stat::zero);
    EXPECT_EQ(stats.ValueWith(eWeaponClass::Staff).defense, stats.Value().defense + 50) << "with the staff in hand";
    EXPECT_EQ(buffsIn(eStageType::Wave, eWeaponClass::Staff), Stat::zero);
}

TEST_F(StatsInBattle, TrainingCountsForNothingInTheMasterDungeon) {
    player->GetReinforceDataSet().attack_damage.obscuredLevel = 9;
    for (auto [stage, attack] : {std::pair{eStageType::Gold, 9}, {eStageType::Master, 0}}) {
        game._stageType = stage;
        stats.OnUpdateReinforceStats();
        EXPECT_EQ(stats.reinforceStatSystem->value.attack_damage, attack);
    }
}

TEST_F(StatsInBattle, TitlesGoByTheWeaponThatTheHeroCarries) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_title = {{.id = 1, .stat_key_1 = "attack_damage_per_on_equip_bow", .stat_value_1 = "5"},
                           {.id = 2, .stat_key_1 = "attack_damage_per_all_ability_cooltime_bow", .stat_value_1 = "3"}};
    });
    for (int id : {1, 2}) player->GetTitleDataSet().AddTitle(id);
    player->OnUpdateTitleStats.Raise();
    hero._weaponType = eWeaponClass::Staff;
    EXPECT_EQ(TitleStatSystem::GetWeaponAttackDamagePerOnEquip(), 0);
    hero._weaponType = eWeaponClass::Bow;
    EXPECT_EQ(TitleStatSystem::GetWeaponAttackDamagePerOnEquip(), 5);
    EXPECT_EQ(TitleStatSystem::GetWeaponAttackDamagePerOnCoolTime(), 0);  // no ability is cooling down
}
}
}
