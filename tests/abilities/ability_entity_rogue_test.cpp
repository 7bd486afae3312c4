#include "battle/wall.h"
#include "stats/cc_type.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {
using enum eAbilityType;

struct Rogue : CastingHero {
    static int PoisonOf(const Entity& unit) { return unit._ccEntity->GetCnt(eCCType::Poison); }
};

TEST_F(Rogue, ADashPoisonsAndAKillMakesItReady) {
    UseRune(34, 3);
    Spawn("Monster", {1.5f, 0});
    Entity& target = Enemy({3, 0});
    Cast(PoisonDash);
    PlayFor(.4);
    EXPECT_NEAR(hero->GetPosition().x, 5.5, .11);
    EXPECT_EQ(Lost(target), 1000);
    EXPECT_EQ(PoisonOf(target), 5);
    EXPECT_LE(abilities->GetCoolTime(PoisonDash).left, 0);
    EXPECT_FALSE(hero->_updateLock);
}

TEST_F(Rogue, ADashStrikesAlsoWhomItPassesWithinOneSlowFrame) {
    Cast(PoisonDash, {-1, 0});
    PlayFor(1);
    Entity& target = Enemy({-7, 0});
    abilities->ResetCoolTime(PoisonDash, AbilityEntity::WholeCoolTime);
    Cast(PoisonDash, {1, 0});
    for (int frames = 0; frames < 6; ++frames) loop.Frame(GameLoop::LongestFrame);
    EXPECT_EQ(Lost(target), 1000);
}

TEST_F(Rogue, ShadowsTossAlong) {
    UseCards("dagger");
    UseRune(39, 2);
    UseRune(104, 1);
    Entity& target = Enemy({2, 0});
    target._ccProtected = true;
    Cast(RollingSpear);
    PlayFor(.85);
    EXPECT_TRUE(hero->_updateLock);

    PlayFor(.6);
    EXPECT_EQ(PoisonOf(target), 10 + 3 * 3);
    EXPECT_FALSE(hero->_updateLock);
    EXPECT_EQ(CountOut("VillainShadow"), 0);
}

TEST_F(Rogue, TheSmellLivesItsWholeLifeAndTakesItsDodgeAlong) {
    UseCards("dagger");
    UseRune(41, 7);
    UseRune(42, 20);
    UseRune(44, 1);
    UseRune(108, 1);
    Entity& target = Enemy({3, 0});
    Cast(PoisonBall);
    PlayFor(5.3);
    EXPECT_EQ(hero->_ccEntity->_dodgePerNesting, 20);

    PlayFor(1);
    EXPECT_EQ(hero->_ccEntity->_dodgePerNesting, 0);
    EXPECT_EQ(Lost(target), 10 * 2000 + 2 * 900);
    EXPECT_EQ(PoisonOf(target), 7 + 10 + 2 * 5);
}

TEST_F(Rogue, ASmellThatEndsLeavesHimTheDodgeOfTheNext) {
    UseRune(42, 20);
    for (int bombs = 0; bombs < 2; ++bombs) {
        abilities->ResetCoolTime(PoisonBall, AbilityEntity::WholeCoolTime);
        Cast(PoisonBall);
        PlayFor(3);
    }
    EXPECT_EQ(hero->_ccEntity->_dodgePerNesting, 20);
}

TEST_F(Rogue, NightshadeTakesHimThereAndBurstsThePoison) {
    Entity& target = Enemy({3, 0});
    target._ccEntity->PushCnt(eCCType::Poison, 6);
    Cast(PoisonExplo);
    EXPECT_EQ(hero->GetPosition().x, 3);
    PlayFor(1.3);
    EXPECT_EQ(Lost(target), 6 * 1000);
    EXPECT_FALSE(hero->_updateLock);
    EXPECT_EQ(hero->_skeleton->color.a, 1);
}

TEST_F(Rogue, ANightshadeThatIsReadyAtOnceHidesHimAgain) {
    Cast(PoisonExplo);
    PlayFor(1.1);
    abilities->ResetCoolTime(PoisonExplo, AbilityEntity::WholeCoolTime);
    Cast(PoisonExplo);
    PlayFor(.5);
    EXPECT_EQ(hero->_skeleton->color.a, 0);
    PlayFor(.8);
    EXPECT_EQ(hero->_skeleton->color.a, 1);
}

TEST_F(Rogue, NightshadeTakesHimNotBeyondTheWall) {
    hero->GetNode().SetPosition({Wall::Corner.x - 1, 0});
    Cast(PoisonExplo, {1, 0});
    EXPECT_EQ(hero->GetPosition().x, Wall::Corner.x);
}

TEST_F(Rogue, TheBloomStrikesTheWholeFieldAndItsRuneCountsThePoisonThatBursts) {
    UseCards("dagger");
    UseRune(111, 5, 50);
    Entity& far = Enemy({-20, 0});
    far._ccEntity->PushCnt(eCCType::Poison, 5);
    hero->ForceMove({0, 5}, /*moveSpeed=*/1, /*moveEndTime=*/5);  // so that its dash is refused
    Cast(PoisonExplo, {1, 0});
    PlayFor(.7);
    EXPECT_EQ(Lost(far), (1500 + 5 * 2000) * 3 / 2);
    EXPECT_FALSE(hero->_updateLock);
}
}
}
