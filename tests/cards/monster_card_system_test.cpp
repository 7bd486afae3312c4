#include "cards/monster_card_system.h"
#include "data/save/growth/relic_effect.h"
#include "data/tables/spec_data_controller.h"

#include "support/hero_with_stats.h"

namespace Orvane {
namespace {
struct CardStats : HeroWithStats {
    static constexpr int leaderSlot = 8, preset = 1;

    // A card of each row, in slots 1, 2 and so on.
    void PlayWithCards(std::vector<MonsterCardSpecData> rows) {
        for (int id = 0; auto& row : rows) {
            row.id = row.monster_type = ++id;
            row.star = 1;
        }
        PlayWithRelics({{RelicEffect::AttackPerByTopCards, 5}}, [&](GameSpec& spec) {
            spec.spec_monster_card = rows;
            for (auto& option : spec.spec_monster_card_option) {
                if (option.key == "monster_card_slot") option.val_1 = option.index == leaderSlot ? "1" : "0";
                if (option.key == "synergy" && option.val_1 == "area_5") option.val_4 = option.val_2 + ".5";
            }
        });
        for (auto& row : rows) {
            player->AddMonsterCard(std::make_shared<MonsterCard>(MonsterCard{0, row.id, row.grade, row.star}));
            player->TryEquipMonsterCard(player->GetMonsterCards().back(), row.id, preset);
        }
    }

    MonsterCardSystem& cards = MonsterCardSystem::Get();
};

TEST_F(CardStats, ALeadersThirdStatCountsOnlyInALeaderSlot) {
    PlayWithCards({{.grade = 1,
                    .master = 1,
                    .stat_key_1 = "hp",
                    .stat_key_3 = "training_hp_per",
                    .stat_value_1 = 30,
                    .stat_value_3 = 1.5f},
                   {.grade = 1, .stat_key_3 = "defense", .stat_value_3 = 4}});
    EXPECT_EQ(cards.value, (Stat{.defense = 4, .hp = 30}));
    player->TryEquipMonsterCard(player->GetMonsterCards().front(), leaderSlot, preset);
    EXPECT_EQ(cards.value, (Stat{.defense = 4, .hp = 30, .training_hp_per = .5f}));
}

TEST_F(CardStats, SynergiesCountCardsAndTheirBonuses) {
    PlayWithCards({{.grade = 1, .synergy_1 = "sword", .stat_key_1 = "bonus_synergy_area_3", .stat_value_1 = 2},
                   {.grade = 1, .synergy_1 = "sword", .synergy_2 = "none", .synergy_3 = "area_4"}});
    auto counts = [&](int Synergy::* which) {
        std::map<int, int> found;
        for (auto& [id, synergy] : cards.GetSynergyDic(preset)) found[id] = synergy.*which;
        return found;
    };
    EXPECT_EQ(counts(&Synergy::Count), (std::map<int, int>{{1, 2}, {5, 0}, {6, 2}, {7, 1}, {8, 0}, {9, 0}, {10, 0}}));
    EXPECT_EQ(counts(&Synergy::LastCount)[1], 1);
    cards.UpdateSynergies(preset);
    EXPECT_EQ(counts(&Synergy::LastCount), counts(&Synergy::Count));

    EXPECT_TRUE(RoleStatSystem::GetIsCardArea(eSynergy::area_3));
    EXPECT_FALSE(RoleStatSystem::GetIsCardArea(eSynergy::area_4));
    EXPECT_FALSE(RoleStatSystem::GetIsCardArea(eSynergy::sword));
    EXPECT_EQ(main->GetMonsterCardSynergyCount(eSynergy::sword, preset + 1), 0);
}

TEST_F(CardStats, RelicAndAreaRaiseTheAttackForEachTopThing) {
    PlayWithCards({{.grade = 3, .synergy_1 = "area_5"},
                   {.grade = 4, .synergy_1 = "area_5"},
                   {.grade = 5, .synergy_1 = "area_5"},
                   {.grade = 1, .synergy_1 = "area_5"}});
    Wear(eEquipType::Helmet, 5);
    Wear(eEquipType::Armor, 6);
    Wear(eEquipType::Shoes, 4);
    stats.UpdateMonsterCardSystem();
    EXPECT_FLOAT_EQ(cards.value.attack_damage_per, 2 * .05f + 2 * .045f);

    player->TryUnequipMonsterCard(player->GetMonsterCards().back(), preset);
    EXPECT_FLOAT_EQ(cards.value.attack_damage_per, 2 * .05f + 2 * .025f);
}
}
}
