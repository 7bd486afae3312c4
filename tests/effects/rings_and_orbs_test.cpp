// The rings of the relics, and the effects that no ability uses at present.
#include "abilities/cast_effects.h"
#include "effects/around_shot.h"
#include "effects/fx_ability.h"
#include "effects/fx_archer_ability.h"
#include "effects/fx_frozen_orb.h"
#include "stats/cc_type.h"
#include "support/casting_hero.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
using Rings = CastingHero;

TEST_F(Rings, ThoseOfTheRelicsPullAndStunWithoutHurting) {
    Entity& enemy = Enemy({5, 0});
    abilities->RelicsAbilityBring();
    PlayFor(.4);
    EXPECT_NEAR(enemy.GetPosition().x, 1.4, .15);

    abilities->RelicsAbilityAroundStun();
    PlayFor(.4);
    EXPECT_TRUE(enemy.Has(eCCType::Stun));
    EXPECT_EQ(Lost(enemy), 0);
    EXPECT_EQ(CountOut("FXBring") + CountOut("FXAroundStun"), 0);
}

TEST_F(Rings, TheHurtingOneHitsOnce) {
    Entity& enemy = Enemy({3, 0});
    ShowAt({}, "FXAbility_3").Find<FXAbility>()->Init(*hero, {1, 1}, Hit(10, hero));
    PlayFor(.5);
    EXPECT_EQ(Lost(enemy), 10);
}

TEST_F(Rings, ThatOfArrowsSlowsUntilItIsGone) {
    Entity& enemy = Enemy({3, 0});
    enemy._stats.move_speed = 5;
    PutDown({}, "AroundShot").Find<AroundShot>()->Init(*hero, Hit(10, hero));
    PlayFor(4.4);
    EXPECT_NEAR(double(Lost(enemy)), 115, 5);
    EXPECT_FLOAT_EQ(enemy.GetMoveSpeed(), 2);
    PlayFor(.2);
    EXPECT_FLOAT_EQ(enemy.GetMoveSpeed(), 5);
}

TEST_F(Rings, TheHailBeginsAfterASecondAndFreesTheArcher) {
    Entity& enemy = Enemy({3, 0});
    hero->_updateLock = true;
    ShowAt({}, "FXArcherAbility").Find<FXArcherAbility>()->Init(*hero, Hit(10, hero), /*rotate=*/0);
    PlayFor(.9);
    EXPECT_EQ(Lost(enemy), 0);
    PlayFor(1.4);
    EXPECT_NEAR(double(Lost(enemy)), 65, 5);
    EXPECT_FALSE(hero->_updateLock);
}

TEST_F(Rings, TheFrostOrbSpraysAllAround) {
    ShowAt({}, "FXFrozenOrb").Find<FXFrozenOrb>()->Init(*hero, Hit(10, hero));
    PlayFor(1);
    EXPECT_EQ(CountOut("Orvane_Staff_Base"), 16);
    PlayFor(1.3);
    EXPECT_EQ(CountOut("FXFrozenOrb"), 0);
}

using FloatingBows = HeroField;

TEST_F(FloatingBows, ShootForFiveSeconds) {
    Utils::CreateMonster("EntityEnemy1", /*hp=*/1'000'000'000, /*attack=*/0, {6, 0});
    PutDown({}, "FXArrowSummon");
    PlayFor(2);
    EXPECT_GT(CountOut("FXAbilityArcher2_1"), 0);
    PlayFor(4.5);
    EXPECT_EQ(CountOut("FXArrowSummon") + CountOut("FXAbilityArcher2_1"), 0);
}
}
}
