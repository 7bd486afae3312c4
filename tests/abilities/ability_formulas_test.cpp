#include "abilities/ability_formulas.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/ability_data_set.h"
#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/mastery_node.h"
#include "data/save/growth/skin_data_set.h"
#include "data/tables/spec_data_controller.h"

#include "support/allocations.h"
#include "support/hero_with_stats.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum RelicEffect;
using namespace Utils;

struct AbilityFormulas : HeroWithStats {
    // Plain abilities take 12 s and deal 100 % and 10 % a level, twins 24 s and 200 %. Every rune is worth 50 and 20.
    void PlayWith(const std::vector<std::pair<RelicEffect, float>>& relics) {
        PlayWithRelics(relics, [](GameSpec& spec) {
            for (auto& row : spec.spec_ability) {
                row.cool_time = row.id > 16 ? 24 : 12;
                row.damage = row.id > 16 ? 200 : 100;
                row.up_damage = 10;
            }
            for (auto& row : spec.spec_rune) {
                row.value_1 = 50;
                row.value_2 = 20;
            }
            for (auto& row : spec.spec_monster_card_option)
                if (row.val_1 == "area_7") row.val_4 = "2";
            spec.spec_monster_card = {{.id = 1,
                                       .monster_type = 1,
                                       .grade = 1,
                                       .star = 1,
                                       .synergy_1 = "bow",
                                       .synergy_2 = "bow",
                                       .stat_key_1 = "bonus_synergy_area_7",
                                       .stat_value_1 = 2}};
            spec.spec_skin = {{.id = 1,
                               .stat_key_1 = "ability_69",
                               .stat_value_1 = 30,
                               .stat_key_2 = "ability_25",
                               .stat_value_2 = 3}};
        });
        player->GetSkinDataSet()._skinDataList = {1};
        stats.OnUpdateCostumeStats();
    }

    void EnableRune(int id) { player->GetAbilityDataSet().GetRune(id)->enabled = true; }

    static float Damage(eAbilityType type) { return GetAbilityDamagePer(type, fromTable, fromTable, true); }
};

TEST_F(AbilityFormulas, Cooldowns) {
    PlayWith({{AbilityCoolTimeSeconds, 1}, {StaffCoolTimeReduceWithGradeS, 100}});
    stats.SetCachedValue({.sword_ability_cooltime_reduce = 100});
    EnableRune(21);
    EnableRune(32);
    for (auto [type, seconds] : {std::pair{Meteor, 11.f},
                                 {Ability_1, 5.f},
                                 {MultiShot, 7.f},
                                 {Card_MultiShot, 15.f},
                                 {PoisonExplo, 8.f},
                                 {AroundShot, 1.f}})
        EXPECT_FLOAT_EQ(GetAbilityCoolTime(type, true), seconds) << NameOf(type);

    Wear(eEquipType::Weapon, 4);
    stats.SetCachedValue({.ability_cooltime_reduce = 100});
    EXPECT_FLOAT_EQ(GetAbilityCoolTime(Meteor, true), 3);
}

TEST_F(AbilityFormulas, Damage) {
    PlayWith({{DaggerAbilityDamage, 50}, {StaffAbilityDamageByWeaponLevel, 2}});
    stats.SetCachedValue({.ability_damage = 100});
    player->Weapon1()->level = 5;
    player->GetAbility(1)->level = 6;
    EnableRune(10);
    for (auto [type, factor] : {std::pair{Ability_1, 3.f},
                                {Ability_3, 1.8f},
                                {PoisonBall, 2.5f},
                                {Meteor, 2.1f},
                                {AroundShot, 2.f},
                                {Card_AroundShot, 4.6f}})
        EXPECT_FLOAT_EQ(Damage(type), factor) << NameOf(type);
    EXPECT_FLOAT_EQ(GetAbilityDamagePer(Ability_1, 40, 2, true), 1);
}

TEST_F(AbilityFormulas, CardsBringTwinsAndLevels) {
    PlayWith({});
    player->GetAbility(5)->level = 1;
    player->AddMonsterCard(std::make_shared<MonsterCard>(MonsterCard{0, 1, 1, 1}));
    player->TryEquipMonsterCard(player->GetMonsterCards().front(), 1, 1);
    EXPECT_EQ(GetAbilityCoolTime(DashShot, true), 24);
    EXPECT_EQ(GetAbilityCoolTime(DashShot, false), 12);
    EXPECT_EQ(GetAbilityCoolTime(MultiShot, true), 12);

    long allocations = CountAllocations();
    float damage = Damage(DashShot);
    EXPECT_EQ(CountAllocations(), allocations);  // it is asked for every blow
    EXPECT_FLOAT_EQ(damage, 2.2f);
}

TEST_F(AbilityFormulas, CriticalHitsSwapAndStones) {
    PlayWith({{AbilityCriticalRate, 3.9f},
              {AbilityCriticalDamage, 20},
              {SwapCoolTimePer, 25},
              {AbilityStonePer, 29},
              {AbilityStone, 1.9f}});
    for (auto node :
         {MasteryNode::AbilityCriticalRate, MasteryNode::AbilityCriticalDamage, MasteryNode::SwapCoolTimeSeconds})
        Learn(node, 1);
    EXPECT_EQ(GetAbilityCriticalRate(), 5);
    EXPECT_FLOAT_EQ(GetAbilityCriticalDamage(), .3f);
    EXPECT_FLOAT_EQ(GetSwapCoolTime(), 8);
    EXPECT_EQ(GetAbilityPoint(), 13u);
}

TEST_F(AbilityFormulas, TheSwapAlwaysCoolsDownForASecond) {
    PlayWith({{SwapCoolTimePer, 100}});
    Learn(MasteryNode::SwapCoolTimeSeconds, 1);
    EXPECT_EQ(GetSwapCoolTime(), 1);
}
}
}
