// Casts in the running game that are cut short.
#include "abilities/ability_entity.h"
#include "battle/orv_entity.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using enum eAbilityType;

class InterruptedCasts : public PlayedGame {
protected:
    // Nightshade comes first: a locked hero could not cast it.
    void SetUp() override {
        StartGame();
        hero = ORVGame::Hero();
        ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && hero->_target; }));

        for (auto& enemy : ORVEntity::Instance()->_enemyTeamList) enemy->_protected = true;
        for (auto type : {PoisonExplo, PoisonDash, RollingSpear, PoisonBall, DashShot, MultiShot, ChainShooting,
                          AroundShot, ThunderDash, Thunder, Meteor, NovaFreeze})
            hero->Find<AbilityEntity>()->OnAbility(
                eInputType::Up, {._abilityType = type, .Direction = {1, 0}, ._range = 2, ._maxSize = 2});
        PlayFor(.1);
        ASSERT_TRUE(hero->_updateLock);
    }

    static void ExpectNothingLeft() {
        for (auto* prefab : {"Orvane_Rogue_Ability_3_Boom", "Orvane_Archer_Ability_4_1", "Orvane_Staff_Ability_2",
                             "Orvane_Staff_Ability_3", "Orvane_Staff_Ability_4", "ColliderAttackController"})
            EXPECT_EQ(Pools::Get().CountOut(prefab), 0) << prefab;
    }

    void ExpectHeroAsEver() {
        EXPECT_FALSE(hero->_updateLock);
        EXPECT_EQ(hero->_skeleton->color.a, 1);
        EXPECT_EQ(ORVGame::Instance()->_abilityFade->color.a, 0);
    }

    RoleEntity* hero = nullptr;
};

TEST_F(InterruptedCasts, ByAChangeOfStage) {
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    PlayFor(1.4);
    ExpectNothingLeft();
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    ExpectHeroAsEver();
}

TEST_F(InterruptedCasts, ByDeath) {
    hero->ForceDeath();
    PlayFor(1.2);
    EXPECT_TRUE(hero->IsDeath());
    ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && !hero->IsDeath(); }));
    ExpectNothingLeft();
    ExpectHeroAsEver();
}

TEST_F(InterruptedCasts, ByASwap) {
    hero->_protected = true;
    hero->RefreshWeaponType(eWeaponClass::Bow);
    PlayFor(4.8);
    ExpectNothingLeft();
    ExpectHeroAsEver();
}
}
}
