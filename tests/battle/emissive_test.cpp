/*
 * Flies the hero's projectiles at rows of monsters and checks who is struck, how often and where a
 * shot is after a given time. Shots come out of the effect pool, so several tests start one again
 * in another mode to prove that nothing of its earlier flight remains. Damage is read from the
 * monsters' health, in the order in which they were lined up.
 */
#include "battle/role_arrow_emissive.h"
#include "effects/effect_controller.h"
#include "stats/cc_type.h"
#include "support/battlefield.h"

namespace Orvane {
namespace {
// Degrees; a shot with this angle flies towards growing x.
constexpr float ToTheRight = 270;

class Projectiles : public Battlefield {
protected:
    // Takes a shot out of the pool and puts it at the hero's centre, but does not start it; one of
    // the Init methods must follow. With a parent it hangs on that node, otherwise it moves
    // freely.
    RoleArrowEmissive& Arrow(Node* parent = nullptr) {
        Node& made = EffectController::CreateFx("Orvane_Archer_Base", parent);
        made.SetWorldPosition(hero.GetCenterPos());
        return *made.Find<RoleArrowEmissive>();
    }

    void LineUp(std::initializer_list<float> places) {
        for (float x : places) monsters.push_back(&Spawn("Monster", {x, 0}));
    }

    // What each monster has lost of the 1000 it begins with, so the amounts add up over the whole
    // test.
    std::vector<int64_t> Lost() const {
        std::vector<int64_t> lost;
        for (Entity* monster : monsters) lost.push_back(1000 - monster->GetHp());
        return lost;
    }

    Entity& hero = Spawn("Hero", {}, {.attack_damage = 7, .hp = 1000});
    std::vector<Entity*> monsters;
};

using Amounts = std::vector<int64_t>;

TEST_F(Projectiles, ASpearStrikesEachOnceAndItsNextFlightOnlyTheFirst) {
    // Two stand almost in one place, so that both are struck at nearly the same moment, and the
    // third well behind them.
    LineUp({4, 4.05f, 9});
    int calls = 0;
    RoleArrowEmissive& spear = Arrow();
    spear.InitChain(hero, {._damage = 10, ._hitCallBack = [&] { ++calls; }}, ToTheRight);
    PlayFor(2.2);
    EXPECT_EQ(Lost(), (Amounts{10, 10, 10}));
    // Three were struck, but the callback belongs to the flight and comes once.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(CountOut("Orvane_Archer_Base"), 0) << "it has left the field";

    // The pool must hand out the same object, otherwise the second flight would prove nothing
    // about what it forgets. As a plain arrow it stops at the first monster, which goes from 10 to
    // 110 while the others keep their 10.
    ASSERT_EQ(&Arrow(), &spear);
    spear.InitArrow(hero, Hit(100), ToTheRight);
    PlayFor(.5);
    EXPECT_EQ(Lost(), (Amounts{110, 10, 10}));
    EXPECT_EQ(CountOut("Orvane_Archer_Base"), 0);
}

TEST_F(Projectiles, WithoutAHitOfItsOwnItDealsItsShootersAndAddsItsStatus) {
    LineUp({-6});
    RoleArrowEmissive& shot = Arrow();
    // Set before Init, which starts the shot. No hit is given, so the damage is the hero's own
    // attack of 7.
    shot.SetCCData({eCCType::Poison, 2});
    shot.Init(hero, *monsters[0]);
    PlayFor(1);
    EXPECT_EQ(Lost(), Amounts{7});
    EXPECT_EQ(monsters[0]->_ccEntity->GetCnt(eCCType::Poison), 2);
}

TEST_F(Projectiles, GuidedShotsFindTheirPointAndAReusedOneForgetsIt) {
    LineUp({-8});
    for (int i = 0; i < 20; ++i) Arrow().InitGuidShot(hero, Hit(1), monsters[0]->GetCenterPos());
    PlayFor(1);
    EXPECT_EQ(Lost(), Amounts{20});

    RoleArrowEmissive& arrow = Arrow();
    // The delay and the point on the left must both be gone after the second Init. At 35 units a
    // second half a second makes 17.5; a delay of .2 that was kept would leave the arrow at 10.5,
    // and the old target would draw it to the other side.
    arrow.InitGuidShot(hero, Hit(1), monsters[0]->GetCenterPos(), {.delay = .2f});
    arrow.InitArrow(hero, Hit(1), ToTheRight);
    PlayFor(.5);
    EXPECT_NEAR(arrow.GetNode().WorldPosition().x, 35 * .5, 1);
}

TEST_F(Projectiles, ACannonShotGoesWithItsShooterUntilItIsLoosed) {
    RoleArrowEmissive& shot = Arrow(&hero.GetNode());
    shot.InitCannon(hero, Hit(1), ToTheRight);
    // The shot hangs on the hero's node, so moving him up by 3 must take it along as long as it
    // has not been loosed.
    hero.GetNode().SetPosition({0, 3});
    PlayFor(.05);
    EXPECT_EQ(shot.GetNode().WorldPosition(), hero.GetCenterPos());

    PlayFor(.2);
    // By now it flies on its own. The hero goes back to the ground, yet the shot stays at 3.7,
    // which is the 3 it was lifted by and .7 for the height of his centre.
    hero.GetNode().SetPosition({});
    EXPECT_GT(shot.GetNode().WorldPosition().x, 3);
    EXPECT_NEAR(shot.GetNode().WorldPosition().y, 3.7, .01);
}

TEST_F(Projectiles, ChainLightningJumpsToTheNearestUntilItIsSpentOrNobodyIsNear) {
    LineUp({-30, -14, -12, -10, -8, -6, -4});
    monsters[0]->BeHit({._entity = &hero, ._damage = 10, ._isChainThunder = true});
    monsters[1]->BeHit({._entity = &hero, ._damage = 100, ._isChainThunder = true});
    // The one that is hit takes the blow and the first strike of the lightning at once, hence
    // twice the damage: 20 and 200.
    EXPECT_EQ(Lost(), (Amounts{20, 200, 0, 0, 0, 0, 0}));

    PlayFor(1.5);
    // The first stands 16 away from its nearest neighbour, too far for a jump. From the second at
    // -14 the lightning goes on in steps of 2 to -12, -10, -8 and -6. Then it is spent, so the
    // last at -4 is spared.
    EXPECT_EQ(Lost(), (Amounts{20, 200, 100, 100, 100, 100, 0}));
    EXPECT_EQ(CountOut("ChainShooting"), 0);
}
}
}
