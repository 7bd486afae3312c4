#include "support/hero_field.h"

namespace Orvane {
namespace {

TEST_F(HeroField, WhoStandsInABossBacksOutAndStillReachesHim) {
    main->GetRoleStatSystem().SetCachedValue({.hp = HeroHp, .move_speed = 5});
    hero.RefreshWeaponType(eWeaponClass::Greatsword);
    for (const char* name : {"BossEq1", "Boss1"}) {
        Entity& boss = Summon(name, {8, 0});
        loop.Advance(1);
        boss._updateLock = boss._ccProtected = true;

        for (Vec2 landing : {Vec2{-1.5f, 0}, Vec2{0, 0}, Vec2{2.5f, 0}, Vec2{-1, 3}, Vec2{1, -1}}) {
            SCOPED_TRACE(testing::PrintToString(std::tuple(name, landing.x, landing.y)));
            hero.GetNode().SetPosition(boss.GetPosition() + landing);
            hero.LetGo();
            loop.Advance(1);
            Vec2 place = hero.GetPosition();
            EXPECT_GT(Distance(hero.GetCenterPos(), boss.GetCenterPos()), boss._hitColl->radius + 1);
            EXPECT_TRUE(hero.IsContainsEntity(boss));

            loop.Advance(1);
            EXPECT_EQ(hero.GetPosition(), place) << "he has found his place";
        }
        boss.ForceDeath();
    }
}

TEST_F(HeroField, WhoStandsOnABossesHeadStepsDownBesideHim) {
    main->GetRoleStatSystem().SetCachedValue({.hp = HeroHp, .move_speed = 5});
    for (auto weapon : {eWeaponClass::Greatsword, eWeaponClass::Bow}) {
        SCOPED_TRACE(int(weapon));
        hero.RefreshWeaponType(weapon);
        Entity& boss = Summon("Boss1", {0, -3.2f});
        boss._updateLock = boss._ccProtected = true;
        hero.GetNode().SetPosition({});
        hero.LetGo();
        loop.Advance(3);

        EXPECT_GT(std::abs(hero.GetPosition().x), boss._hitColl->radius);
        EXPECT_TRUE(hero.IsContainsEntity(boss));
        boss.ForceDeath();
    }
}

TEST_F(HeroField, AHeroWhoLandsInAKingIsSeenBesideHim) {
    Entity& king = Summon("BossEq1", {8, 0});
    king._updateLock = true;
    for (Vec2 landing : {Vec2{-1.5f, 0}, Vec2{0, 2.5f}, Vec2{1, 4}}) {
        SCOPED_TRACE(testing::PrintToString(std::pair(landing.x, landing.y)));
        Vec2 place = king.GetPosition() + landing;
        hero.GetNode().SetPosition(place);
        loop.Advance(.5);
        EXPECT_EQ(hero.GetPosition(), place) << "his blows fall where he has landed";

        Vec2 aside = hero._skeleton->GetNode().WorldPosition() - place;
        EXPECT_EQ(aside.y, 0);
        EXPECT_GT(Distance(hero.GetCenterPos() + aside, king.GetCenterPos()), king._hitColl->radius + .9f);
    }

    king.ForceDeath();
    for (double seconds : {.7, 3.}) {  // he still lies there, and then he is gone
        loop.Advance(seconds);
        EXPECT_EQ(hero._skeleton->GetNode().WorldPosition(), hero.GetPosition());
    }
}

TEST_F(HeroField, NoBossComesSoNearFromBelowThatTheHeroWouldStandOnHisHead) {
    for (const char* name : {"Boss1", "BossEq1"}) {
        Entity& boss = Summon(name, {0, -9});
        boss._stats.move_speed = 5;
        loop.Advance(4);

        float head = boss.GetCenterPos().y + boss._hitColl->radius;
        EXPECT_TRUE(boss.IsContainsEntity(hero)) << name;
        EXPECT_GT(hero.GetPosition().y, head + .5f) << name;
        EXPECT_LT(hero.GetPosition().y, head + 1.5f) << name;
        boss.ForceDeath();
    }
}
}
}
