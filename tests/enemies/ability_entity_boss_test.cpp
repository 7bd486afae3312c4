#include "enemies/ability_entity_boss.h"

#include "battle/fight.h"
#include "enemies/ability_nova_boom.h"
#include "enemies/jump_sphere_boom.h"
#include "stats/cc_type.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
using enum eBossAbility;

class BossSkills : public HeroField {
protected:
    BossSkills() { Fight::Instance()->_isPlaying = true; }

    // A king that stands where it is and whose three skills are far from ready.
    AbilityEntityBoss& King(Vec2 place) {
        boss = &Summon("BossEq3", place);
        boss->_stats.move_speed = 0;
        boss->_stats.attack_speed = 0;
        auto& skills = *boss->Find<AbilityEntityBoss>();
        for (auto& row : skills._bossAbilityList) row->_coolTime = row->_coolTimeMax = 100;
        loop.Advance(.5);
        return skills;
    }

    // It casts in the next frame.
    static AbilityDataBoss& Ready(AbilityEntityBoss& skills, eBossAbility type, size_t place = 0) {
        AbilityDataBoss& row = *skills._bossAbilityList[place];
        row._bossAbilityType = type;
        row._range = 5;
        row._coolTime = 0;
        return row;
    }

    Entity* boss = nullptr;
};

TEST_F(BossSkills, EveryBossHasAllThatItCastsAndLeavesNothingBehind) {
    for (auto [rank, count] : {std::pair{"Boss", 10}, {"BossEq", 7}})
        for (int kind = 1; kind <= count; ++kind) {
            std::string prefab = rank + std::to_string(kind);
            hero.Heal(HeroHp);
            Summon(prefab, {4, 0});
            loop.Advance(30);
            EXPECT_GT(Lost(), 0) << prefab;

            ORVEntity::Instance()->EntityEnemyAllKill();
            loop.Advance(5);
            for (auto& address : Prefabs::Get().Addresses()) EXPECT_EQ(CountOut(address), 0) << prefab << address;
        }
}

TEST_F(BossSkills, SpikesWaitForTheirRangeWarnAndTakeTurns) {
    auto& skills = King({7, 0});
    Ready(skills, Thorn);
    loop.Advance(1);
    EXPECT_FALSE(boss->_updateLock);

    boss->GetNode().SetPosition({4, 0});
    loop.Advance(1.3);
    EXPECT_TRUE(boss->_updateLock);
    EXPECT_EQ(Lost(), 0);
    loop.Advance(.15);
    EXPECT_EQ(Lost(), 250);
    EXPECT_FALSE(boss->_updateLock);

    // Those around the boss do not reach as far as those ahead of it.
    boss->GetNode().SetPosition({4.5f, 0});
    Ready(skills, Thorn);
    loop.Advance(2);
    EXPECT_EQ(CountOut("BossEq3_ThornAbility2"), 1);
    EXPECT_EQ(Lost(), 250);
}

TEST_F(BossSkills, TheEndOfItsSpikesWakesNoStunnedBoss) {
    Ready(King({4, 0}), Thorn);
    boss->_ccProtected = false;
    loop.Advance(1.2);
    boss->BeHit({._ccData = {{eCCType::Stun, 3}}});
    loop.Advance(1);
    EXPECT_TRUE(boss->_updateLock);
    loop.Advance(2.5);
    EXPECT_FALSE(boss->_updateLock);
}

TEST_F(BossSkills, SpikesOfADeadBossDoNotStrike) {
    Spawn("Monster", {30, 0});  // on an empty field nothing hurts the hero anyway
    Ready(King({4, 0}), Thorn);
    loop.Advance(1.2);
    boss->ForceDeath();
    loop.Advance(1);
    EXPECT_EQ(Lost(), 0);
}

TEST_F(BossSkills, RowsOfSpikesComeInPairsAndStrikeAcrossTheField) {
    hero.GetNode().SetPosition({0, 10});
    AbilityDataBoss& row = Ready(King({4, 10}), Thorn3);
    row._value1 = 2.9f;
    row._value2 = 2;

    loop.Advance(.3);
    EXPECT_EQ(CountOut("BossEq3_ThornAbility3"), 2);
    loop.Advance(2.1);
    EXPECT_EQ(CountOut("BossEq3_ThornAbility3"), 4);
    EXPECT_EQ(Lost(), 0);
    loop.Advance(.25);
    EXPECT_EQ(Lost(), 250);
}

TEST_F(BossSkills, AFireWallBurnsTowardsTheHeroAfterItsWarning) {
    for (float side : {-1.f, 1.f}) {
        hero.Heal(HeroHp);
        Ready(King({side * 5.4f, 0}), FireWall);
        loop.Advance(1.6);
        EXPECT_EQ(Lost(), 0);
        loop.Advance(1.1);
        EXPECT_NEAR(double(Lost()), 7 * 20, 20);
        EXPECT_EQ(CountOut("BossEq3_FireWall"), 0);
        boss->ForceDeath();
    }
}

TEST_F(BossSkills, ANovaIsSeenForAsLongAsItHurts) {
    Summon("Boss3", {30, 0})._stats.move_speed = 0;
    ASSERT_TRUE(PlayUntil([] { return CountOut("BossNovaBoom") == 3; }, 6));

    for (int frame = 0; frame < 300; ++frame) {
        EXPECT_GE(CountOut("BossNovaBoom"), CountOut("ColliderAttackController"));
        loop.Advance(GameLoop::FrameLength);
    }
    EXPECT_GE(Lost(), 20 * 20);
}

TEST_F(HeroField, WhatIsInTheAirDuringALongTalkMayLoseItsThrower) {
    Entity& thrower = Summon("EntityEnemy3", {3, 0});
    auto pool = ORVObjectPool::Instance();
    pool->PopComponentFromPool<JumpSphereBoom>("JumpSphereBoom")->Init(thrower, Hit(1), {});
    pool->PopComponentFromPool<AbilityNovaBoom>("BossNovaBoom")->Init(thrower, Hit(1), 1);
    ORVPool::PushToPool(thrower.GetNode());
    {
        auto talk = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
        loop.Advance(75);
    }
    loop.Advance(5);
    EXPECT_EQ(CountOut("JumpSphereBoom") + CountOut("BossNovaBoom"), 0);
}

TEST_F(BossSkills, OfTwoThatAreReadyTheSecondWaits) {
    auto& skills = King({4, 0});
    Ready(skills, FireWall, 0);
    AbilityDataBoss& second = Ready(skills, Thorn, 1);
    loop.Advance(.1);
    EXPECT_FALSE(boss->_updateLock);
    EXPECT_NEAR(second._coolTime, 2.4f, .03f);
}

TEST_F(BossSkills, OnlyALandWithMonstersAnswersASummons) {
    auto& skills = King({9, 0});
    for (auto [land, enemies] : {std::pair{8, 1u}, {1, 4u}}) {
        game._targetBossIdx = land;
        AbilityDataBoss& row = Ready(skills, eBossAbility::Summon);
        row._summonCnt = 3;
        loop.Advance(.5);
        EXPECT_EQ(ORVEntity::Instance()->_enemyTeamList.size(), enemies);
        EXPECT_GT(row._coolTime, 90);
    }
}

TEST_F(BossSkills, ABossWhoseSpikesAreMissingFightsOn) {
    boss = &Summon("BossEq6", {4, 0});
    Ready(*boss->Find<AbilityEntityBoss>(), Thorn);
    loop.Advance(.5);
    EXPECT_FALSE(boss->_updateLock);
    expectedErrors = 1;
}
}
}
