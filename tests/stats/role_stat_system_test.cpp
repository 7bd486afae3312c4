#include "cards/monster_card_system.h"
#include "core/timer.h"
#include "data/save/growth/mastery_node.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "stats/buff_stat_system.h"
#include "stats/clover_stat_system.h"
#include "stats/dungeon_stat_system.h"
#include "stats/elite_stat_system.h"
#include "stats/equipment_buff_system.h"
#include "stats/equipment_stat_system.h"
#include "stats/mate_stat_system.h"
#include "stats/paid_stat_system.h"
#include "stats/reinforce_stat_system.h"
#include "stats/relic_stat_system.h"
#include "stats/skin_stat_system.h"
#include "stats/title_stat_system.h"
#include "stats/vip_stat_system.h"
#include "stats/weapon_proficiency_stat_system.h"
#include "support/hero_with_stats.h"

namespace Orvane {
namespace {
using HeroStats = HeroWithStats;

TEST_F(HeroStats, ThePowerFigure) {
    stats.UpdateCachedValue(true);
    EXPECT_EQ(RoleStatSystem::RoleForceOf(HeroStat()), 310);
    EXPECT_EQ(RoleStatSystem::RoleForceOf({.attack_damage = 1000,
                                           .attack_speed = 50,
                                           .defense = 200,
                                           .hp = 20000,
                                           .hp_recover_rate = 30,
                                           .hp_recover_rate_per = .1f,
                                           .ability_damage = 20,
                                           .critical_rate = 10,
                                           .critical_power = 150,
                                           .ability_cooltime_reduce = 5,
                                           .attack_damage_per = .2f,
                                           .defense_per = .1f,
                                           .hp_per = .3f}),
              9830);
}

TEST_F(HeroStats, EachSourceEntersItsSums) {
    Play();
    // Cached, independent, power, preview. Equipment, its sets and relics work the last two out anew from the save.
    const std::pair<UnitStatSystem*, std::string> sources[] = {
        {stats.equipmentStatSystem.get(), "ci"},   {stats.relicStatSystem.get(), "ci"},
        {stats.eliteStatSystem.get(), "cipv"},     {stats.skinStatSystem.get(), "cipv"},
        {stats.reinforceStatSystem.get(), "cipv"}, {stats.vipStatSystem.get(), "cipv"},
        {stats.dungeonStatSystem.get(), "cpv"},    {stats.weaponProficiencyStatSystem.get(), "cpv"},
        {stats.equipmentBuffSystem.get(), "c"},    {stats.monsterCardSystem.get(), "cpv"},
        {stats.cloverStatSystem.get(), "cpv"},     {stats.mateStatSystem.get(), "cpv"},
        {stats.buffStatSystem.get(), "cv"},        {stats.titleStatSystem.get(), "cp"},
        {stats.paidStatSystem.get(), "c"}};
    for (auto& [source, expected] : sources) {
        source->value.rush_add_cnt = 1;
        stats.UpdateCachedValue(true);
        std::string entered;
        entered.append(HeroStat().rush_add_cnt, 'c');
        entered.append(stats.IndependentStat().rush_add_cnt, 'i');
        entered.append(stats.RoleForceValue().rush_add_cnt, 'p');
        entered.append(stats.GetStatPreview(0).rush_add_cnt, 'v');
        EXPECT_EQ(entered, expected) << typeid(*source).name();
        source->value.rush_add_cnt = 0;
    }
}

TEST_F(HeroStats, TheCacheFollowsAChangeEvenAfterAnUpdateWithoutOne) {
    Play();
    stats.eliteStatSystem->value.hp_per = 5;
    stats.UpdateCachedValue(false);
    EXPECT_EQ(HeroStat().hp_per, 0);

    Learn(MasteryNode::HpPer, 2);
    stats.OnUpdateEliteStats();
    EXPECT_FALSE(stats.eliteStatSystem->DirtyFlag);
    EXPECT_EQ(HeroStat().hp_per, 0);
    stats.UpdateCachedValue(false);
    EXPECT_FLOAT_EQ(HeroStat().hp_per, .2f);
}

TEST_F(HeroStats, ABurstOfChangesShowsThePowerOnceNowAndOnceLater) {
    Play();
    int shown = 0;
    auto heard = stats.OnUpdateUIPower.Subscribe([&] { ++shown; });
    for (int level : {1, 2, 3}) Learn(MasteryNode::AttackPer, level);
    EXPECT_EQ(shown, 1);
    loop.Advance(.2);
    EXPECT_EQ(shown, 2);
}

TEST_F(HeroStats, EquipmentCountsOneWeaponInBattleAndBothForThePower) {
    PlayWithRelics({{RelicEffect::AttackPerByTopEquipment, 10}});
    Wear(eEquipType::Weapon, 5)->equipmentStat.attack_damage = 100;
    Wear(eEquipType::Weapon, 6, 1)->equipmentStat.attack_damage = 200;
    Wear(eEquipType::Helmet, 5)->equipmentStat.attack_damage = 7;
    Wear(eEquipType::Armor, 5);
    Wear(eEquipType::Shoes, 6);
    Wear(eEquipType::Neckless, 5);
    EXPECT_EQ(main->GetEquipmentBuffSystem().Grade(), 0);
    Wear(eEquipType::Rings, 4);

    auto& equipment = *stats.equipmentStatSystem;
    EXPECT_EQ(equipment.value.attack_damage, 107);
    EXPECT_FLOAT_EQ(equipment.value.attack_damage_per, .6f);
    EXPECT_EQ(equipment.GetValue(1).attack_damage, 207);
    EXPECT_EQ(equipment.GetTotalValue(0).attack_damage, 307);
    EXPECT_THROW(stats.GetStatPreview(2), std::out_of_range);

    EXPECT_EQ(main->GetEquipmentBuffSystem().Grade(), 4);
    EXPECT_EQ(stats.equipmentBuffSystem->value, (Stat{.critical_rate = 5, .critical_power = 40, .hp_per = .2f}));
    for (auto type : {eEquipType::Helmet, eEquipType::Armor, eEquipType::Neckless, eEquipType::Rings}) Wear(type, 6);
    EXPECT_FLOAT_EQ(stats.equipmentBuffSystem->value.attack_damage_per, 1);
}

TEST_F(HeroStats, RelicsGoByTheWeaponInHandWhateverIsPreviewed) {
    using enum RelicEffect;
    PlayWithRelics({{AttackWithGradeA, 10.9f},
                    {HpPerWithGradeS, 20},
                    {AbilityDamageByWeaponLevel, .3f},
                    {CriticalRateByRelicCount, 2}});
    Wear(eEquipType::Weapon, 2);
    auto second = Wear(eEquipType::Weapon, 3, 1);
    second->level = 5;
    auto& relics = *stats.relicStatSystem;
    EXPECT_EQ(relics.GetValue(1), (Stat{.attack_damage = 10, .ability_damage = 1, .critical_rate = 8}));
    EXPECT_EQ(relics.value, Stat{.critical_rate = 8});

    second->grade = 4;
    player->SetWeaponIndex(1);
    stats.UpdateEquipmentStatSystem();
    EXPECT_FLOAT_EQ(relics.value.hp_per, .2f);
}

TEST_F(HeroStats, ATrainingFactorCountsWithoutAnotherTraining) {
    PlayWithRelics({{RelicEffect::TrainingHpFactor, 1.25f}});
    player->GetReinforceDataSet().hp.obscuredLevel = 10;
    stats.OnUpdateReinforceStats();
    stats.UpdateCachedValue(false);
    EXPECT_EQ(HeroStat().hp, 1000 + 125);
}

TEST_F(HeroStats, VipBeginsAtItsStageAndFreesTheClovers) {
    SetOptions({{"SEASONPASS_OPEN_STAGE", 3}});
    Play();
    player->GetVipInfo()._obscuredVip = 1;
    stats.UpdateSystem();
    EXPECT_EQ(stats.vipStatSystem->value, Stat::zero);

    while (player->GetBestStage() < 3) player->AddStage(1);
    stats.UpdateCachedValue(false);
    EXPECT_EQ(HeroStat().ad_remove + HeroStat().gold_dungeon_skip, 2);  // of the first row and of the second
    EXPECT_GT(stats.cloverStatSystem->value.attack_damage_per, 0);
}

TEST_F(HeroStats, TheGameSpeedNeedsAllFourClovers) {
    PlayWithRelics({}, [](GameSpec& spec) {
        spec.spec_clover = {{1, 1, 1, 0, "hp_per", 1},
                            {2, 1, 2, 50, "hp_per", 2},
                            {3, 3, 1, 0, "hp_per", 3},
                            {4, 5, 1, 0, "game_speed", 1.5f}};
    });
    tables->LoadGameSpeedList(1);
    Clover& clover = Data().clover;
    for (auto slot : {CloverSlot::Attack, CloverSlot::Hp, CloverSlot::Gold}) clover.SetBuffEndTime(slot, 60);
    stats.OnUpdateCloverStats();
    EXPECT_EQ(stats.cloverStatSystem->value, Stat{.hp_per = 3});
    EXPECT_EQ(Utils::GetTimeScaleGameSpeed(), 1);

    EXPECT_FALSE(Utils::CloverLevelUpCheck(CloverSlot::Attack));
    Utils::CloverAddExp(50);
    EXPECT_EQ(clover.cloverExpList, (std::array{50, 50, 50, 0, 0}));
    EXPECT_TRUE(Utils::CloverLevelUpCheck(CloverSlot::Attack));

    clover.SetBuffEndTime(CloverSlot::CriticalPower, 60);
    for (auto [chosen, speed] : {std::pair{0, 1.f}, {1, 1.5f}, {7, 1.5f}}) {
        Data().gameSpeedIdx = chosen;
        EXPECT_EQ(Utils::GetTimeScaleGameSpeed(), speed);
    }
}

TEST_F(HeroStats, TheGrowUpPackageCountsFromItsPurchaseToItsEnd) {
    Play();
    player->GetGamePlayData().SetGrowUpPackageTime(Timer::Time() + std::chrono::seconds(5));
    EXPECT_EQ(stats.Value().stage_gold_add_per, 100);
    loop.Advance(11);
    EXPECT_EQ(stats.Value().stage_gold_add_per, 0);
}

TEST_F(HeroStats, SkinsAddUpButEachSetBonusCountsOnce) {
    PlayWithRelics({{RelicEffect::AttackPerByTopSkins, 10}}, [](GameSpec& spec) {
        spec.spec_skin.clear();
        for (int id : {1, 2, 3})
            spec.spec_skin.push_back({.id = id,
                                      .set_id = 1,
                                      .type = id,
                                      .grad = id + 2,
                                      .stat_key_1 = "ability_damage",
                                      .stat_value_1 = 4,
                                      .stat_key_2 = "ability_9",
                                      .stat_value_2 = 2,
                                      .stat_key_3 = fmt::format("ability_{}", id),
                                      .stat_3_set_id = 1,
                                      .stat_value_3 = 5});
    });
    player->GetSkinDataSet()._skinDataList = {3, 2};
    stats.OnUpdateCostumeStats();
    EXPECT_EQ(stats.skinStatSystem->value.ability_damage, 8);
    EXPECT_FLOAT_EQ(stats.skinStatSystem->value.attack_damage_per, .1f);
    for (auto [number, worth] : {std::pair{9, 4.f}, {1, 5.f}, {2, 5.f}, {3, 0.f}})
        EXPECT_EQ(SkinStatSystem::GetSkinAbilityData(number).GetValue(), worth) << number;
}

TEST_F(HeroStats, ALevelOfProficiencyReachesItsStatTheRelicsAndTheTitles) {
    PlayWithRelics({{RelicEffect::AttackPerByGreatswordLevel, 1}}, [](GameSpec& spec) {
        spec.spec_title = {{.id = 1, .stat_key_1 = "staff_ability_damage_by_sword_level", .stat_value_1 = "0.5"}};
    });
    player->GetTitleDataSet().AddTitle(1);
    auto sword = player->GetWeaponProficiency(eWeaponClass::Greatsword);
    sword->level = 14;
    sword->exp = sword->GetNeedExp();
    sword->AddExp();
    EXPECT_FLOAT_EQ(stats.Value().attack_damage_per, .24f + .15f);
    EXPECT_EQ(TitleStatSystem::GetWeaponAbilityDamage(eWeaponClass::Staff), 7.5f);
    EXPECT_EQ(TitleStatSystem::GetWeaponAbilityDamage(eWeaponClass::Bow), 0);
}
}
}
