#include "stats/cc_type.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using Wizard = CastingHero;

TEST_F(Wizard, ColdSparksFreezeAndHotOnesBurn) {
    UseCards("staff");
    UseRune(49, 1);
    UseRune(51, 2);
    Entity& target = Enemy({30, 0});
    Cast(ThunderDash);
    PlayFor(1.45);
    EXPECT_EQ(CountOut("Orvane_Staff_Base"), 7);

    PlayFor(.6);
    EXPECT_TRUE(target.Has(eCCType::Freeze));
    EXPECT_TRUE(target.Has(eCCType::Fire));
}

TEST_F(Wizard, TheCloudLivesItsWholeLifeAndTakesItsSlowAlong) {
    UseCards("staff");
    UseRune(54, 25);
    UseRune(55, 1);
    OwnSkinAbility(31, 2);
    OwnSkinAbility(82, 101);
    Entity& target = Enemy({3, 0});
    target._stats.move_speed = 4;
    int bolts = 0;
    auto counting = target.CallBackBeHit.Subscribe([&](Entity&) { ++bolts; });
    Cast(Thunder);
    PlayFor(6.9);
    EXPECT_FLOAT_EQ(target.GetMoveSpeed(), 3);
    EXPECT_EQ(bolts, 9);

    // The last bolt also finds whoever has left.
    target.GetNode().SetPosition({20, 0});
    Entity& stayer = Enemy({3, 0});
    stayer._stats.move_speed = 4;
    PlayFor(.2);
    EXPECT_GE(bolts, 10);
    EXPECT_FLOAT_EQ(target.GetMoveSpeed(), 4);
    EXPECT_FLOAT_EQ(stayer.GetMoveSpeed(), 4);
    EXPECT_EQ(CountOut("wizard_ability_2"), 0);
    EXPECT_EQ(CountOut("wizard_ability_3"), 1);
}

TEST_F(Wizard, BothRunesWidenTheCrater) {
    UseCards("staff");
    UseRune(57, 20);
    UseRune(121, 20);
    Entity& inside = Enemy({6.5f, 0});
    Entity& outside = Enemy({7.5f, 0});
    abilities->StaffAbility3({}, {.notRaninMeteor = true});
    PlayFor(.1);
    EXPECT_EQ(Lost(inside), 2000);
    EXPECT_EQ(Lost(outside), 0);
    PlayFor(2);
    EXPECT_EQ(CountOut("wizard_ability_3"), 0);
}

TEST_F(Wizard, TheHotGroundBurnsOutBeforeTheCrater) {
    UseCards("staff");
    UseRune(124, 100);
    Entity& target = Enemy({7, 0});  // beyond his range, but not beyond the crater
    Cast(Meteor);
    PlayFor(6);
    EXPECT_NEAR(double(Lost(target)), 5 * 2000 + 7 * 300, 20);

    Entity& latecomer = Enemy({4, 0});
    PlayFor(.1);
    EXPECT_EQ(Lost(latecomer), 2000);
    PlayFor(2);
    EXPECT_EQ(CountOut("wizard_ability_3"), 0);
}

TEST_F(Wizard, TheStormBlowsEightTimesAndMayEndInAStar) {
    OwnSkinAbility(79, 101);
    Entity& target = Enemy({3, 0});
    Cast(NovaFreeze);
    PlayFor(3.9);
    EXPECT_EQ(Lost(target), 8 * 1000);
    EXPECT_TRUE(target.Has(eCCType::Freeze));

    PlayFor(.4);
    EXPECT_EQ(CountOut("Orvane_Staff_Ability_4"), 0);
    EXPECT_EQ(CountOut("Orvane_Staff_Ability_3"), 1);
}
}
}
