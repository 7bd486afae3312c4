#include "support/hero_field.h"

namespace Orvane {
namespace {

TEST_F(HeroField, WhoDashesIntoAKingBacksOutAndStillReachesHim) {
    main->GetRoleStatSystem().SetCachedValue({.hp = HeroHp, .move_speed = 5});
    hero.RefreshWeaponType(eWeaponClass::Greatsword);
    Entity& king = Summon("BossEq1", {8, 0});
    loop.Advance(1);
    king._updateLock = true;

    for (Vec2 landing : {Vec2{-1.5f, 0}, Vec2{0, 0}, Vec2{2.5f, 0}, Vec2{-1, 3}, Vec2{1, -2}}) {
        SCOPED_TRACE(testing::PrintToString(std::pair(landing.x, landing.y)));
        hero.GetNode().SetPosition(king.GetPosition() + landing);
        hero.LetGo();
        loop.Advance(1);
        Vec2 place = hero.GetPosition();
        EXPECT_GT(Distance(hero.GetCenterPos(), king.GetCenterPos()), 3.1f);
        EXPECT_TRUE(hero.IsContainsEntity(king));

        loop.Advance(1);
        EXPECT_EQ(hero.GetPosition(), place) << "he has found his place";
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
