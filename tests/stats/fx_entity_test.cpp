#include "core/event_manager.h"
#include "stats/cc_type.h"
#include "support/battlefield.h"

namespace Orvane {
namespace {
using enum eCCType;
using Status = Battlefield;

TEST_F(Status, EachKindStacksInItsOwnWay) {
    struct Case {
        eCCType kind;
        int first, second, count;
    };

    for (auto [kind, first, second, count] : {Case{Freeze, 3, 2, 3},
                                              {Stun, 2, 4, 4},
                                              {StingerPoison, 4, 6, 5},
                                              {DeathBoom, 2, 9, 2},
                                              {Poison, 2, 3, 5},
                                              {DefDecrease, 5, 1, 2}}) {
        FXEntity& status = *Spawn("Monster")._ccEntity;
        status.PushCnt(kind, first);
        status.PushCnt(kind, second);
        EXPECT_EQ(status.GetCnt(kind), count) << NameOf(kind);
    }
}

TEST_F(Status, BuffsRenewStackAndRunOut) {
    FXEntity& status = *Spawn("Hero")._ccEntity;
    status.PushBuff({1, DamagePerUp, 3, .5f});
    status.PushBuff({2, DamagePerUp, 1, .2f});
    status.PushBuff({3, DodgePerNesting, Buff::Permanent, 10});
    status.PushBuff({3, DodgePerNesting, Buff::Permanent, 10});
    status.PushBuff({5, DodgePerNesting, 1, 20});
    EXPECT_EQ(status._dodgePerNesting, 30);
    for (int i = 0; i < 7; ++i) status.PushBuff({4, AtkSpeedNesting, 2, 10});
    EXPECT_FLOAT_EQ(status._damagePerBuff, .5f);
    EXPECT_FLOAT_EQ(status._atkSpeedNesting, .5f);
    EXPECT_EQ(status.GetBuffCnt(), 3);

    loop.Advance(1.5);
    EXPECT_FLOAT_EQ(status._damagePerBuff, .5f) << "the stronger one still runs";
    loop.Advance(2);
    EXPECT_EQ(status._damagePerBuff + status._atkSpeedNesting, 0);
    EXPECT_EQ(status._dodgePerNesting, 10);
    EXPECT_EQ(status.GetBuffCnt(), 1);
}

TEST_F(Status, FreezeAndStunHoldForTheirSecondsButNotTheProtected) {
    Entity& monster = Spawn("Monster", {}, {.hp = 1000, .move_speed = 3});
    Entity& master = Spawn("Boss", {}, {.hp = 1000, .move_speed = 3});
    master._ccProtected = true;
    for (Entity* unit : {&monster, &master}) unit->BeHit({._ccData = {{Freeze, 2}, {Stun, 1}}});

    loop.Advance(.5);
    EXPECT_TRUE(monster._updateLock);
    EXPECT_FALSE(master._updateLock);
    EXPECT_EQ(master.GetMoveSpeed(), 3);
    loop.Advance(1);
    EXPECT_FALSE(monster._updateLock);
    EXPECT_EQ(monster.GetMoveSpeed(), 0);
    loop.Advance(1);
    EXPECT_EQ(monster.GetMoveSpeed(), 3);
    EXPECT_EQ(CountOut("FXSleep") + CountOut("FXStun"), 0);
}

TEST_F(Status, AStunOutlastsAKnockBackAndEndsWithItsStacks) {
    Entity& hero = Spawn("Hero");
    Entity& boss = Spawn("Boss", {1, 0});
    boss.BeHit({._entity = hero, ._damage = 1, ._knockBackValue = 1, ._ccData = {{Stun, 2}, {Freeze, 2}}});
    loop.Advance(.5);
    EXPECT_TRUE(boss._updateLock);

    for (eCCType kind : {Stun, Freeze}) boss._ccEntity->PopCnt(kind, FXEntity::AllStacks);
    loop.Advance(.1);
    EXPECT_FALSE(boss._updateLock);
    EXPECT_EQ(CountOut("FXSleep") + CountOut("FXStun"), 0);
}

TEST_F(Status, WhoeverLetsAUnitGoAsksWhoElseStillHoldsIt) {
    auto talk = [](bool begins) {
        OrvaneGameEventManager::SendEvent(begins ? WorldEvent::UpdateLock : WorldEvent::UpdateUnlock);
    };
    Entity& hero = Spawn("Hero");
    hero.BeHit({._ccData = {{Stun, 2}}});
    loop.Advance(.5);
    talk(true);
    talk(false);
    EXPECT_TRUE(hero._updateLock) << "stunned";
    loop.Advance(2);
    EXPECT_FALSE(hero._updateLock);

    hero.BeHit({._ccData = {{Stun, 1}}});
    loop.Advance(.5);
    talk(true);
    Entity& late = Spawn("EntityEnemy1", {5, 0});
    late.BeHit({._entity = hero, ._damage = 1, ._knockBackValue = 1});
    loop.Advance(1);
    EXPECT_TRUE(hero._updateLock) << "held by a talk";
    EXPECT_TRUE(late._updateLock) << "it has come and was pushed during the talk";

    late.ForceDeath();
    talk(false);
    EXPECT_FALSE(hero._updateLock);
    EXPECT_TRUE(late._updateLock) << "dead";
}

TEST_F(Status, AShieldIsUsedUpFirstAndItsBarGoesWithIt) {
    Entity& hero = Spawn("Hero");
    const Node& bar = *hero._hpBar->_tsRoot->Children().back();
    HitInfo blessing{._ccData = {{Shield, 1, std::make_shared<HitInfo>(HitInfo{._shield = 100, ._shieldCnt = 1})}}};

    hero.BeHit(blessing);
    hero.BeHit(Hit(80));
    EXPECT_EQ(hero.GetHp(), 1000);
    EXPECT_TRUE(bar.IsActive());
    hero.BeHit(Hit(50));
    EXPECT_EQ(hero.GetHp(), 970);
    EXPECT_FALSE(bar.IsActive());

    hero.BeHit(blessing);
    hero._ccEntity->PopCnt(Shield, FXEntity::AllStacks);
    EXPECT_FALSE(bar.IsActive());
    EXPECT_EQ(CountOut("FXShield"), 0);
}

TEST_F(Status, TheStrongerFireBurnsButNotInTheNextLife) {
    auto burn = [](int64_t damage, int stacks) {
        return HitInfo{._ccData = {{Fire, stacks, std::make_shared<HitInfo>(Hit(damage))}}};
    };
    Entity& monster = Spawn("Monster");
    monster.BeHit(burn(300, 1));
    monster.BeHit(burn(10, 9));
    loop.Advance(1.2);
    EXPECT_EQ(monster.GetHp(), 400);
    loop.Advance(2);

    ASSERT_EQ(&Spawn("Monster"), &monster);
    EXPECT_EQ(monster._ccEntity->GetBuffCnt(), 0);
    monster.BeHit(burn(10, 2));
    loop.Advance(3);
    EXPECT_EQ(monster.GetHp(), 980);
}
}
}
