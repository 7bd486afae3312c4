#include "stage/orv_game.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using Warrior = CastingHero;
const std::string Sword = "Orvane_Warrior_Ability_4";

TEST_F(Warrior, DashesThroughHisTargetAndSlashesOnceMore) {
    Entity& aside = Enemy({1, 6});
    Entity& target = Enemy({3, 0});
    Cast(Ability_1);
    PlayFor(.6);
    EXPECT_NEAR(hero->GetPosition().x, 5.5, .11);
    EXPECT_TRUE(hero->_updateLock);

    PlayFor(.3);
    EXPECT_FALSE(hero->_updateLock);
    EXPECT_EQ(Lost(target), 2000);
    EXPECT_EQ(Lost(aside), 0);
    EXPECT_EQ(CountOut("ColliderAttackController"), 0);
}

TEST_F(Warrior, ADashThatIsRefusedStillEnds) {
    hero->ForceMove({0, 5}, /*moveSpeed=*/1, /*moveEndTime=*/5);
    Cast(Ability_1, {1, 0});
    PlayFor(.8);
    EXPECT_FALSE(hero->_updateLock);
    EXPECT_EQ(CountOut("ColliderAttackController"), 0);
}

TEST_F(Warrior, TheRunesOfTheDash) {
    UseRune(1, 25);
    UseRune(2, 3, 40);
    UseRune(3, 2);
    UseRune(4, 5);
    hero->_hp = 100;
    Spawn("Monster", {-2, 0});
    Spawn("Monster", {-3, 0});

    abilities->CoolTimeFillMax(Ability_3);
    Cast(Ability_1, {-.5f, 0});
    auto leap = abilities->GetCoolTime(Ability_3);
    EXPECT_FLOAT_EQ(leap.left, leap.full - 5);
    EXPECT_FLOAT_EQ(hero->_ccEntity->_protectTime, 2);

    PlayFor(.15);
    EXPECT_FLOAT_EQ(hero->_ccEntity->_damagePerBuff, .4f);
    EXPECT_EQ(hero->GetHp(), 600);
}

TEST_F(Warrior, TheStormLivesItsWholeLife) {
    UseSwordCards();
    UseRune(66, 2.7f);
    Cast(Ability_1, {.1f, 0});
    PlayFor(3.1);

    Entity& latecomer = Enemy({2, 0});
    PlayFor(1.5);
    EXPECT_EQ(Lost(latecomer), 3 * 2000);
    EXPECT_EQ(CountOut("warrior_ability_1"), 0);
}

TEST_F(Warrior, EachSwingReadsTheRunesOfItsMoment) {
    Entity& target = Enemy({2, 0}, "Boss");
    target._ccProtected = true;
    Cast(Ability_2);
    PlayFor(.95);
    EXPECT_EQ(Lost(target), 0);

    PlayFor(.34);
    UseRune(6, 50);
    PlayFor(.45);
    EXPECT_EQ(Lost(target), 3 * 1000 + 3 * 1500);
    EXPECT_TRUE(hero->_updateLock);
    EXPECT_EQ(CountOut("warrior_ability_2"), 0);

    PlayFor(.15);
    EXPECT_FALSE(hero->_updateLock);
}

TEST_F(Warrior, TheTwinThrowsWaves) {
    UseSwordCards();
    auto expectWaves = [&](int small, int big) {
        abilities->AllAbilityCoolTimeReset();
        Cast(Ability_2);
        PlayFor(1.65);
        EXPECT_EQ(CountOut("warrior_ability_2"), small);
        EXPECT_EQ(CountOut("warrior_ability_2_Big"), big);
        PlayFor(1);
    };
    Entity& far = Enemy({7, 0});
    expectWaves(2, 0);
    EXPECT_GE(Lost(far), 3000);

    UseRune(69, 2);
    expectWaves(3, 0);
    UseRune(71, 2);
    expectWaves(1, 0);
    UseRune(72, 1);
    OwnSkinAbility(36, 1);
    expectWaves(0, 2);
}

TEST_F(Warrior, LandsShortOfHisTargetAndSlams) {
    UseRune(12, 2);
    Entity& target = Enemy({0, 6});
    Cast(Ability_3);
    PlayFor(.3);
    EXPECT_NEAR(hero->GetPosition().y, 4.5, .11);
    EXPECT_EQ(Lost(target), 0);

    PlayFor(.6);
    EXPECT_EQ(Lost(target), 1000);
    EXPECT_TRUE(target.Has(eCCType::Stun));
    EXPECT_FALSE(hero->_updateLock);
}

TEST_F(Warrior, ACardRuneCountsOnlyWithItsTwin) {
    UseRune(73, 50);
    Entity& target = Enemy({1, 0});
    Cast(Ability_3);
    PlayFor(1.5);
    EXPECT_EQ(Lost(target), 1000);

    UseSwordCards();
    abilities->AllAbilityCoolTimeReset();
    Cast(Ability_3);
    PlayFor(1.5);
    EXPECT_EQ(Lost(target), 1000 + 3000);
}

TEST_F(Warrior, SwordsWaitThenHuntThenLeave) {
    UseRune(15, 3);
    Entity& target = Enemy({4, -2});
    Cast(Ability_4);
    PlayFor(1.45);
    EXPECT_EQ(Lost(target), 0);

    PlayFor(8.5);
    EXPECT_NEAR(double(Lost(target)), 50 * 1000, 10 * 1000);  // what the table of abilities reckons with
    PlayFor(4.9);
    EXPECT_EQ(CountOut(Sword), 4);
    PlayFor(.3);
    EXPECT_EQ(CountOut(Sword), 0);
}

TEST_F(Warrior, AtMostNineSwordsAndNoneInAMastersArena) {
    OwnSkinAbility(3, 20);
    Cast(Ability_4);
    PlayFor(3);
    EXPECT_EQ(CountOut(Sword), 9);

    Make<ORVGame>()._stageType = eStageType::Master;
    PlayFor(.1);
    EXPECT_EQ(CountOut(Sword), 0);
}

TEST_F(Warrior, ASwordsEndDoesNotReachItsNextUse) {
    Cast(Ability_4);
    PlayFor(11);
    abilities->AllAbilityCoolTimeReset();
    Cast(Ability_4);
    PlayFor(5);
    EXPECT_EQ(CountOut(Sword), 4);
}

TEST_F(Warrior, GiantSwordsStrikeTheWholeField) {
    UseSwordCards();
    UseRune(79, 1);
    Entity& far = Enemy({30, 9});
    Cast(Ability_4);
    PlayFor(1.2);
    EXPECT_EQ(Lost(far), 3000);
    PlayFor(.6);
    EXPECT_EQ(Lost(far), 6000);
}
}
}
