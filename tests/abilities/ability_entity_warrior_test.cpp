#include "battle/fight.h"
#include "stats/cc_type.h"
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

TEST_F(Warrior, TheEndOfADashDoesNotEndAStun) {
    Cast(Ability_1, {1, 0});
    hero->_ccEntity->PushCnt(eCCType::Stun, 2);
    PlayFor(1.5);
    EXPECT_TRUE(hero->_updateLock);
    PlayFor(.6);
    EXPECT_FALSE(hero->_updateLock);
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

TEST_F(Warrior, TheMountainEnragesHimMoreThanTheDashBeforeIt) {
    UseSwordCards();
    UseRune(2, 3, 40);
    UseRune(76, 3, 80);
    Enemy({6, 0});
    Cast(Ability_1, {.1f, 0});
    PlayFor(1);
    EXPECT_FLOAT_EQ(hero->_ccEntity->_damagePerBuff, .4f);

    Cast(Ability_3);
    EXPECT_FLOAT_EQ(hero->_ccEntity->_damagePerBuff, .8f);
    Cast(Ability_1, {-.1f, 0});
    PlayFor(2);
    EXPECT_FLOAT_EQ(hero->_ccEntity->_damagePerBuff, .8f) << "the dash takes nothing from it";
    PlayFor(3);
    EXPECT_EQ(hero->_ccEntity->_damagePerBuff, 0);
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

TEST_F(Warrior, CostumesMakeHisSwordsQuickerAndHarderOnTheHeld) {
    UseRune(16, 2);
    OwnSkinAbility(65, 70);
    OwnSkinAbility(63, 100);
    Entity& target = Enemy({4, -2});
    target._moveLock = true;
    Cast(Ability_4);
    PlayFor(10);
    EXPECT_NEAR(double(Lost(target)), 6 * 15 * 2000, 6 * 2000);  // without the costume a sword hits twelve times
}

TEST_F(Warrior, AtMostNineSwordsAndNoneInAMastersArena) {
    OwnSkinAbility(3, 20);
    Cast(Ability_4);
    PlayFor(3);
    EXPECT_EQ(CountOut(Sword), 9);

    Make<Fight>()._stageType = eStageType::Master;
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

// One rune or costume ability, and an enemy for whom it makes a difference.
struct Charm {
    enum { Rune, Skin } kind;

    int number;
    float value;
    eAbilityType ability;  // a twin: with the cards for it
    const char* enemy;
    float distance;
    float seconds;  // after the cast
    int64_t without, with;
};

struct WarriorsCharm : CastingHero, testing::WithParamInterface<Charm> {
    int64_t DamageOfACast() {
        const Charm& charm = GetParam();
        hero->GetNode().SetPosition({});
        Entity& enemy = Enemy({charm.distance, 0}, charm.enemy);
        enemy._ccProtected = true;
        enemy._moveLock = true;

        // The leap goes to somebody else, so that it does not follow the enemy out.
        bool leaps = charm.ability == Ability_3 || charm.ability == Card_Ability_3;
        if (leaps) Enemy({2, 0});

        constexpr int Buttons = 4;
        Cast(eAbilityType(int(charm.ability) % Buttons), {.1f, 0});
        PlayFor(charm.seconds);
        int64_t lost = Lost(enemy);

        abilities->AllAbilityCoolTimeReset();
        PlayFor(4);
        ORVEntity::Instance()->EntityEnemyAllKill();
        return lost;
    }
};

TEST_P(WarriorsCharm, ChangesWhatACastDeals) {
    const Charm& charm = GetParam();
    if (charm.ability >= Card_Ability_1) UseSwordCards();
    EXPECT_EQ(DamageOfACast(), charm.without);

    if (charm.kind == Charm::Rune)
        UseRune(charm.number, charm.value);
    else
        OwnSkinAbility(charm.number, charm.value);
    EXPECT_EQ(DamageOfACast(), charm.with);
}

constexpr Charm Charms[] = {
    {Charm::Rune, 65, 100, Card_Ability_1, "Monster", 6, .3f, 0, 2000},
    {Charm::Rune, 67, 50, Card_Ability_1, "Monster", 2, .45f, 4000, 6000},
    {Charm::Rune, 68, 50, Card_Ability_1, "Boss", 2, .45f, 4000, 6000},

    {Charm::Rune, 5, 50, Ability_2, "Monster", 2, 2, 6000, 9000},
    {Charm::Rune, 7, 2, Ability_2, "Monster", 2, 2, 6000, 8000},
    {Charm::Rune, 8, 50, Ability_2, "Monster", 6, 2, 0, 6000},
    {Charm::Skin, 1, 50, Ability_2, "Monster", 6, 2, 0, 6000},
    {Charm::Skin, 38, 50, Ability_2, "Monster", 6, 2, 0, 6000},
    {Charm::Skin, 5, 2, Ability_2, "Monster", 2, 2, 6000, 8000},
    {Charm::Skin, 37, 1, Ability_2, "Monster", 2, 2, 6000, 7000},
    {Charm::Skin, 39, 50, Ability_2, "Monster", 2, 2, 6000, 9000},
    {Charm::Skin, 40, 50, Ability_2, "Boss", 2, 2, 6000, 9000},

    {Charm::Rune, 9, 50, Ability_3, "Monster", 3, .28f, 0, 1000},
    {Charm::Skin, 62, 0, Ability_3, "Monster", 3, .18f, 0, 1000},
    {Charm::Rune, 74, 50, Card_Ability_3, "Boss", 3, 1, 2000, 3000},
    {Charm::Rune, 75, 50, Card_Ability_3, "Monster", 6.3f, 1, 0, 2000},

    // The giant swords have struck before the flying ones hunt.
    {Charm::Rune, 13, 50, Card_Ability_4, "Boss", 30, 1.2f, 3000, 4500},
    {Charm::Rune, 14, 50, Card_Ability_4, "Monster", 30, 1.2f, 3000, 4500},
    {Charm::Rune, 77, 50, Card_Ability_4, "Monster", 30, 1.2f, 3000, 4500},
    {Charm::Rune, 78, 50, Card_Ability_4, "Boss", 30, 1.2f, 3000, 4500},
    {Charm::Skin, 64, 50, Card_Ability_4, "Monster", 30, 1.2f, 3000, 4500},
    {Charm::Rune, 80, 1, Card_Ability_4, "Monster", 30, 1.8f, 3000, 6000},
    {Charm::Skin, 41, 1, Card_Ability_4, "Monster", 30, 1.8f, 3000, 6000},
};

INSTANTIATE_TEST_SUITE_P(, WarriorsCharm, testing::ValuesIn(Charms), [](const auto& test) {
    return fmt::format("{}{}", test.param.kind == Charm::Rune ? "Rune" : "Skin", test.param.number);
});
}
}
