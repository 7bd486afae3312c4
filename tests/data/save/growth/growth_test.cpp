/*
 * Checks what makes a hero stronger apart from equipment: stats trained with gold, relics,
 * mastery, titles and skins. The fixture replaces the tables with short ones before Play, so every
 * expected number can be worked out from the rows shown. The tests often write levels directly and
 * then ask the data sets for values, costs or bonuses, which brings out where a refresh is needed
 * first.
 */
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/growth/title_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct HeroGrowth : RunningGame {
    HeroGrowth() {
        ChangeTables([](GameSpec& spec) {
            spec.spec_relics.clear();
            // (id + 2) / 3 in whole numbers gives grade 1 for ids 1 to 3 and grade 2 for 4 to 6.
            // Only ids 1 and 2 carry stat 9, the discount on training.
            for (int id = 1; id <= 6; ++id)  // three of each grade
                spec.spec_relics.push_back(
                    {.id = id, .stats_1 = id < 3 ? 9 : 0, .n_value_1 = 2, .up_value_1 = 0.5f, .grade = (id + 2) / 3});
            spec.spec_elite = {{.id = 107, .value = 2, .up = 0.5f}, {.id = 200, .value = 1}};
            spec.spec_title = {{.id = 1, .stat_key_1 = "attack_damage_per_by_bow_level", .stat_value_1 = "0.01"},
                               {.id = 2, .stat_key_1 = "staff_ability_damage_by_bow_level", .stat_value_1 = "0.5"},
                               {.id = 3, .stat_key_1 = "critical_damage_per_ability_20", .stat_value_1 = "15"},
                               {.id = 4, .stat_key_1 = "attack_damage_per_on_equip_bow", .stat_value_1 = "5"},
                               {.id = 5, .stat_key_1 = "critical_rate", .stat_value_1 = "3"}};
            spec.spec_localizing = {{.key = "stat_attack_damage_per_by_bow_level", .en = "+{0}% a level"},
                                    {.key = "stat_critical_rate", .en = "Critical rate +{0}"}};
        });
        Play();
    }
};

TEST_F(HeroGrowth, GoldTrainsStats) {
    auto& stats = player->GetReinforceDataSet();
    EXPECT_TRUE(player->TryLevelUpReinforceData("hp", CurrencyType::GOLD));
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 950u);
    // The 950 left do not cover the price, so the result is false. A stat that cannot be trained,
    // or a currency that is not accepted, throws instead.
    EXPECT_FALSE(player->TryLevelUpReinforceData("ability_damage", CurrencyType::GOLD));  // 1000
    EXPECT_THROW(player->TryLevelUpReinforceData("move_speed", CurrencyType::GOLD), std::invalid_argument);
    EXPECT_THROW(player->TryLevelUpReinforceData("hp", CurrencyType::GEM), std::invalid_argument);

    stats.hp.obscuredLevel = stats.defense.obscuredLevel = 3;
    stats.hp.rebirthLevel = stats.defense.rebirthLevel = 2;
    // Both kinds of level add 10 hp each: (3 + 2) * 10 = 50. For defense it is 1 each, 3 + 2 = 5.
    EXPECT_EQ(stats.hp.Value(), 50u);
    EXPECT_EQ(stats.defense.Value(), 5u);
    EXPECT_EQ(stats.hp.GetLevelUpCost(CurrencyType::REINFORCE_STONE), 6u);
    EXPECT_EQ(stats.hp.GetRebirthLevelUpCost(CurrencyType::GOLD), 400u);
    // Only the trained levels are lost. The two of rebirth stay and still give 20.
    stats.Levelreset();
    EXPECT_EQ(stats.hp.Value(), 20u);

    // Mastery and relics make it cheaper: 3% and 5% of 10,000.
    player->GetEliteDataSet().GetEliteData(107)->lv = 3;
    // Relics of grade 1 come in the order of their ids, so these are 1 and 2, both with the
    // discount.
    player->GetRelicsDataSet().CreateRandomRelic();
    player->GetRelicsDataSet().CreateRandomRelic()->level = 3;
    // The level was written directly, so the sums must be refreshed: 2 from the first relic and 2
    // + 2 * 0.5 = 3 from the second make 5.
    player->GetRelicsDataSet().RefreshStatData();
    EXPECT_EQ(player->GetRelicsDataSet().GetRelicStatData(RelicEffect::TrainingDiscountPer), 5);
    stats.hp.obscuredLevel = 199;
    // The mastery at level 3 gives 2 + 2 * 0.5 = 3, and the percentages are added, not applied in
    // turn: 10,000 less 8% is 9200.
    EXPECT_EQ(stats.hp.GetLevelUpCost(CurrencyType::GOLD), 9200u);
}

TEST_F(HeroGrowth, RelicsComeGradeByGrade) {
    auto& relics = player->GetRelicsDataSet();
    for (int id = 1; id <= 3; ++id) {
        EXPECT_FALSE(relics.IsMaxRelicGrade());
        EXPECT_EQ(relics.CreateRandomRelic()->id, id);
    }
    EXPECT_TRUE(relics.IsMaxRelicGrade());
    EXPECT_FALSE(relics.CreateRandomRelic());
    // Having all relics of a grade does not open the next by itself: until the grade is raised,
    // drawing returns null.
    relics.relicGrade = 2;
    std::set<int> drawn;
    while (auto relic = relics.CreateRandomRelic()) drawn.insert(relic->id);
    EXPECT_EQ(drawn, (std::set{4, 5, 6}));
}

TEST_F(HeroGrowth, TitlesGrowWithProficiency) {
    auto& titles = player->GetTitleDataSet();
    for (int id = 1; id <= 5; ++id) titles.AddTitle(id);
    // A title gained twice counts twice, which is why the bonus for an equipped bow is 2 * 5 = 10
    // below.
    titles.AddTitle(4);
    player->GetWeaponProficiency(eWeaponClass::Bow)->level = 20;
    auto bonuses = titles.GetBonuses();
    // 0.01 for each of the bow's 20 levels.
    EXPECT_FLOAT_EQ(bonuses.stat.attack_damage_per, 0.2f);
    EXPECT_EQ(bonuses.stat.critical_rate, 3);
    // The bow's level feeds the damage of the staff: 20 * 0.5 = 10.
    EXPECT_EQ(bonuses.abilityDamage, (TitleBonuses::OfClass{{eWeaponClass::Staff, 10.f}}));
    EXPECT_EQ(bonuses.attackDamagePerOnEquip, (TitleBonuses::OfClass{{eWeaponClass::Bow, 10.f}}));
    // This 20 is the ability's number at the end of the stat's key, not the level of the bow.
    EXPECT_EQ(bonuses.abilityCriticalDamagePer, (std::map<int, float>{{20, 15.f}}));
    // A stat that is a share is shown in percent, 0.01 as 1, while a plain one like the critical
    // rate appears as it is.
    EXPECT_EQ(titles._titleDatas[0]->StatDescription(), "+1% a level");
    EXPECT_EQ(titles._titleDatas[4]->StatDescription(), "Critical rate +3");

    EXPECT_TRUE(titles.TryEquipTitle(2));
    EXPECT_FALSE(titles.TryEquipTitle(9));
    // The failed attempt with a title the player lacks leaves the equipped one in place.
    EXPECT_EQ(titles.GetEquippedTitleData()->_id, 2);
    EXPECT_TRUE(titles.TryUnequipTitle(1));
    EXPECT_FALSE(titles.GetEquippedTitleData());
}

TEST_F(HeroGrowth, SkinsAreOwnedAndWorn) {
    auto& skins = player->GetSkinDataSet();
    for (int id : {1, 2, 3, 3}) skins.AddSkin(id);
    skins.SetEqSkinIdxList(4, 2, 3);
    EXPECT_TRUE(skins.IsEq(4, 2, 3));
    EXPECT_EQ(skins._skinDataList, (std::vector{1, 2, 3}));
    // Skin 0 clears the place but the skin stays owned.
    skins.SetEqSkinIdxList(4, 2, 0);
    EXPECT_TRUE(skins.IsHaveSkin(3) && !skins.IsEq(4, 2, 3));
    EXPECT_THROW(skins.SetEqSkinIdxList(6, 0, 1), std::out_of_range);
}
}
}
