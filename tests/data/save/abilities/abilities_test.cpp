/*
 * Plays a running game with adjusted tables and checks how abilities level up, open and equip
 * runes, and how kills raise weapon proficiency. The tests act through the player's own records
 * and often set a level directly to reach a boundary. Equipped monster cards raise the level
 * limit, and proficiency level-ups are also observed through the event manager.
 */
#include "core/event_manager.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/cards/monster_card.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/relics_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct HeroAbilities : RunningGame {
    // The tables are changed before Play, so the game starts with them. The two cards share one
    // synergy, which the level test needs later.
    HeroAbilities() {
        ChangeTables([](GameSpec& spec) {
            spec.spec_option.push_back({0, "ABILITY_MAX_LEVEL", 80});
            spec.spec_relics = {{.id = 1, .stats_1 = 16, .n_value_1 = 25, .grade = 1}};
            spec.spec_monster_card.clear();
            for (int monster = 1; monster <= 2; ++monster)
                spec.spec_monster_card.push_back(
                    {.id = monster, .monster_type = monster, .grade = 1, .star = 1, .synergy_1 = "sword"});
        });
        Play();
    }

    // Gives the zero-based places of the unlocked runes, in ascending order; ability must be set
    // first.
    std::vector<int> OpenRunes() {
        std::vector<int> places;
        for (int place = 0; place < std::ssize(ability->runes); ++place)
            if (!ability->runes[place]->locked) places.push_back(place);
        return places;
    }

    std::shared_ptr<Ability> ability;
};

TEST_F(HeroAbilities, LevelsOpenRunesAndCardsTheLastLevels) {
    ability = player->GetAbility(17);  // the card twin of the first
    ASSERT_EQ(ability, player->GetAbility(1));

    struct Case {
        int from, to;
        std::vector<int> opened;
    };

    auto check = [&](const Case& expected) {
        // Closes the runes again and sets the level by hand, so the places found afterwards are
        // those opened by this single step.
        ability->Reset();
        ability->level = expected.from;
        EXPECT_EQ(ability->TryLevelUpAbility(), expected.to > expected.from) << expected.from;
        EXPECT_EQ(ability->level, expected.to);
        EXPECT_EQ(OpenRunes(), expected.opened) << expected.from;
    };
    // Rising from 1 to 2 opens place 0 and from 25 to 26 place 3, while 2 to 3 opens none. Without
    // cards, 50 is the last level: the call returns false and changes nothing.
    for (auto& expected : {Case{1, 2, {0}}, {2, 3, {}}, {25, 26, {3}}, {49, 50, {}}, {50, 50, {}}}) check(expected);
    for (int slot = 1; slot <= 2; ++slot) {
        auto card = std::make_shared<MonsterCard>(MonsterCard{0, slot, 1, 1});
        player->AddMonsterCard(card);
        // The card is added to the player before it is equipped, one in each of slots 1 and 2.
        player->TryEquipMonsterCard(card, slot, 1);
    }
    // With both cards in place level 51 can be reached and opens place 4; 80 is the limit from the
    // option table.
    for (auto& expected : {Case{50, 51, {4}}, {80, 80, {}}}) check(expected);
}

TEST_F(HeroAbilities, RunesNeedAPlace) {
    ability = player->GetAbility(5);
    auto &first = *ability->runes[0], &second = *ability->runes[1];
    EXPECT_TRUE(ability->TryEquipRune(first));
    EXPECT_TRUE(player->IsRuneEnabled(first.id));
    // The first rune holds the only free place, so the second has to wait until it is taken out.
    EXPECT_FALSE(ability->TryEquipRune(second));
    EXPECT_TRUE(ability->TryUnEquipRune(first));
    EXPECT_TRUE(ability->TryEquipRune(second));
    // This rune belongs to another ability, and the place is taken again as well.
    EXPECT_FALSE(ability->TryEquipRune(*player->GetAbility(6)->runes[0]));

    ability->level = 12;
    EXPECT_EQ(ability->GetLevelUpCost(), 36u + 60 + 60);
    ability->level = 4;
    // The points add up over the steps already made: 3 from level 1 to 2, 6 to level 3 and 9 to
    // level 4.
    EXPECT_EQ(ability->GetUsedAbilityPoint(), 3u + 6 + 9);
}

TEST_F(HeroAbilities, KillsMakeTheHeroABetterFighter) {
    auto bow = player->GetWeaponProficiency(eWeaponClass::Bow);
    // Declared before the subscription, so it outlives the handler that writes to it.
    std::vector<std::string> told;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(
        TriggerEvent::WeaponProficiencyLevelUp,
        [&](eWeaponClass weaponClass, int level) { told.push_back(fmt::format("{} {}", NameOf(weaponClass), level)); });
    for (int kill = 0; kill < 3; ++kill) player->AddWeaponProficiency(5);
    EXPECT_TRUE(bow->level == 2 && bow->exp == 0);
    // Three calls raise the level once, so exactly one event arrives, and it carries the new
    // level.
    EXPECT_EQ(told, std::vector<std::string>{"Bow 2"});

    player->GetRelicsDataSet().CreateRandomRelic();
    player->AddWeaponProficiency();  // with the sword in hand
    // Without an argument the experience goes to the Greatsword, and the Bow gets none of it.
    EXPECT_EQ(player->GetWeaponProficiency(eWeaponClass::Greatsword)->exp, 12);

    SetOptions({{"MAX_WEAPON_PROFICIENCY_LEVEL", 10}});
    // The level lies above the maximum just lowered to 10; adding experience brings it back to 10
    // and clears the experience.
    bow->level = 12;
    bow->AddExp();
    EXPECT_TRUE(bow->level == 10 && bow->exp == 0);
    EXPECT_EQ(bow->GetStatValue(), 1);
    EXPECT_EQ(WeaponProficiency::GetWeaponProficiencyBonus(eWeaponClass::Dagger, 9), "attack_speed 1.5%");
    // A weapon level can be without a bonus, and the text is then empty instead of showing zero
    // percent.
    EXPECT_EQ(WeaponProficiency::GetWeaponProficiencyBonus(eWeaponClass::Dagger, 4), "");
    EXPECT_EQ(Utils::GetWeaponNeedExp(4, eWeaponClass::Greatsword), 1200);
    // The need does not grow evenly: one level further it jumps from 1200 to 5000.
    EXPECT_EQ(Utils::GetWeaponNeedExp(5, eWeaponClass::Greatsword), 5000);
}
}
}
