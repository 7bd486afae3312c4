#include "abilities/ability_range.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {
using enum eAbilityType;

struct Archer : CastingHero {
    Entity& Steady(Vec2 place, const std::string& prefab = "Monster") {
        Entity& enemy = Enemy(place, prefab);
        enemy._ccProtected = true;
        return enemy;
    }

    void Draw(float charge) {
        abilities->OnAbility(eInputType::Up, {._abilityType = ChainShooting, ._value1 = charge});
    }
};

TEST_F(Archer, SwallowsFindTheTargetAndHastenTheNextFlight) {
    UseRune(19, .5f);
    UseRune(20, 1);
    Entity& target = Steady({7, 0});
    Cast(DashShot);
    EXPECT_FALSE(hero->_updateLock);  // nobody is near

    PlayFor(1.5);
    EXPECT_EQ(Lost(target), 5 * 1000);
    auto cooling = abilities->GetCoolTime(DashShot);
    EXPECT_NEAR(cooling.left, cooling.full - 1.5 - 5 * .5, .05);
}

TEST_F(Archer, TheWoodpeckerGoesThroughEveryoneInLine) {
    Entity& behind = Steady({10, 0});
    Entity& target = Steady({6, 0});
    Cast(MultiShot);
    EXPECT_TRUE(hero->_updateLock);
    PlayFor(1.8);
    EXPECT_EQ(Lost(target), 8 * 1000);
    EXPECT_EQ(Lost(behind), 8 * 1000);
}

TEST_F(Archer, AimsShowWhomTheWoodpeckerHitsAndWhomItsChoir) {
    auto& aim = *Prefabs::Get().Make("MultiShotRange", &loop.Root()).Find<AbilityRange>();
    aim._abilityType = MultiShot;
    Entity& beside = Steady({6, 1.5f});
    auto isAimedAt = [&] {
        aim.OnRefresh({1, 0}, 0, /*autoCharge=*/false);
        std::vector<Sprite*> shapes;
        aim.GetNode().CollectBelow(shapes);
        return std::ranges::any_of(shapes, [&](Sprite* shape) {
            Vec2 place = shape->GetNode().WorldPlace().Inverse() * beside.GetPosition();
            return shape->IsActive() && std::abs(place.y) < shape->size.y / 2;
        });
    };

    for (bool isChoir : {false, true}) {
        if (isChoir) UseCards("bow");
        abilities->AllAbilityCoolTimeReset();
        Cast(MultiShot, {1, 0});
        PlayFor(2);
        EXPECT_EQ(Lost(beside) > 0, isChoir);
        EXPECT_EQ(isAimedAt(), isChoir);
    }
}

TEST_F(Archer, AnAbilityThatJoinsInCallsNoFurtherOne) {
    UseCards("bow");
    UseRune(84, 50);
    UseRune(88, 100);
    Steady({30, 0});

    Cast(DashShot);
    PlayFor(.35);
    EXPECT_EQ(CountOut("archer_ability_2"), 6);
    EXPECT_EQ(CountOut("archer_ability_1"), 4);

    PlayFor(3);
    Cast(MultiShot);
    PlayFor(.5);
    EXPECT_EQ(CountOut("archer_ability_2"), 3);
    EXPECT_EQ(CountOut("archer_ability_1"), 8);
}

TEST_F(Archer, AFullDrawDoublesTheFalconAndThunderFollowsTheTwin) {
    Entity& target = Steady({5, 0});
    Draw(/*charge=*/1);
    PlayFor(1.5);
    EXPECT_EQ(Lost(target), 2000);

    UseCards("bow");
    abilities->AllAbilityCoolTimeReset();
    Draw(/*charge=*/.5f);
    PlayFor(1.5);
    EXPECT_EQ(Lost(target), 2000 + 3000 + 3000);
}

TEST_F(Archer, TwoFalconsBothHitALoneTargetAtTheEndOfHisReach) {
    OwnSkinAbility(43, 1);
    Entity& target = Steady({12.5f, 0});
    Draw(/*charge=*/1);
    PlayFor(1);
    EXPECT_EQ(Lost(target), 2 * 2000);
}

TEST_F(Archer, MoreThanFourFalconsFanOut) {
    UseCards("bow");
    UseRune(92, 3);
    OwnSkinAbility(43, 2);
    Draw(/*charge=*/1);
    EXPECT_EQ(CountOut("Orvane_Archer_Base"), 5);
}

TEST_F(Archer, TheNestIsThrownOnlyWithinRangeAndStingsElevenTimes) {
    Steady({4.1f, 0});
    Cast(AroundShot);
    EXPECT_EQ(abilities->GetCoolTime(AroundShot).left, 0);

    UseRune(30, 50);
    Entity& boss = Steady({3, 0}, "Boss");
    Cast(AroundShot);
    PlayFor(3.6);
    EXPECT_EQ(Lost(boss), 11 * 1500);
    EXPECT_EQ(CountOut("Orvane_Archer_Ability_4") + CountOut("Orvane_Archer_Ability_4_1"), 0);
}

TEST_F(Archer, EachSwarmBringsSwallows) {
    UseCards("bow");
    UseRune(96, 1);
    UseRune(31, 2);
    Steady({3, 0});
    Cast(AroundShot);
    PlayFor(.05);
    EXPECT_EQ(CountOut("archer_ability_2"), 2);
    EXPECT_FALSE(hero->_updateLock);
    PlayFor(2.1);
    EXPECT_EQ(CountOut("archer_ability_4"), 5);
}
}
}
