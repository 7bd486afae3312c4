#include "field/follower_controller.h"

#include "battle/fight.h"
#include "battle/role_entity.h"
#include "effects/camera_shake.h"
#include "enemies/monsters.h"
#include "support/played_game.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct CameraFollow : RunningGame {
    World& world = Make<World>();
    FollowerController& follower = world.GetNode().Add(MakeComponent<FollowerController>());
    Node& hero = AddUnit({10, 0});
    Camera& camera = world.camera;

    CameraFollow() { follower.playerObject = &hero; }

    Node& AddUnit(Vec2 place) {
        auto* unit = new Node("unit", &world.GetNode());
        unit->SetPosition(place);
        return *unit;
    }
};

TEST_F(CameraFollow, CoversAFifthOfTheWayInEachFrameUnlessItIsHeld) {
    loop.Advance(2. / 60);
    EXPECT_NEAR(camera.position.x, 3.6f, 1e-4);

    follower.SetUpdate(false);
    loop.Advance(1);
    EXPECT_NEAR(camera.position.x, 3.6f, 1e-4);

    follower.SetUpdate(true);
    follower.forceCorrectMode = true;
    follower.forceCorrectOffSet = {12, 1};
    loop.Advance(1);
    EXPECT_EQ(camera.position, Vec2(12, 1));
}

TEST_F(CameraFollow, LeansTowardsEnemiesButRisesInARush) {
    Node& gone = AddUnit({-500, 0});
    follower.offsetCorrecterList = {&gone, &AddUnit({40, 0})};
    gone.Destroy();
    loop.Advance(20);
    EXPECT_NEAR(camera.position.x, 13.5f, .01);

    Make<Fight>()._isRush = true;
    loop.Advance(2);
    EXPECT_NEAR(camera.position.x, 10, .01);
    EXPECT_NEAR(camera.position.y, 3.75f, .01);
}

TEST_F(CameraFollow, AShakeMovesTheViewAndNotWhereTheCameraStands) {
    Node& enemy = AddUnit({17, 0});
    loop.Advance(2);
    EXPECT_TRUE(Utils::CheckObjectIsInCamera(hero));
    EXPECT_FALSE(Utils::CheckObjectIsInCamera(enemy));

    Make<CameraShake>().offset = {.5f, 0};
    loop.Advance(1);
    EXPECT_NEAR(camera.position.x, 10, .01);
    EXPECT_TRUE(Utils::CheckObjectIsInCamera(enemy));
}

struct CameraInFight : PlayedGame {
    static float RightEdge(const Entity& unit) {
        Vec2 edge = unit.GetCenterPos() + Vec2{unit._hitColl->radius, 0};
        return FollowerController::Instance()->GetCamera().ToCanvas(edge).x;
    }
};

TEST_F(CameraInFight, HasABossInThePictureWhenHeLands) {
    StartWithoutMonsters();
    Entity& king =
        Utils::CreateMonster("BossEq1", /*hp=*/1000, /*damage=*/0, Fight::Hero()->GetPosition() + Vec2{5, 0});
    PlayFor(.4);
    EXPECT_LT(RightEdge(king), Utils::WindowOnCanvas().Right());
}

TEST_F(CameraInFight, LeansOnlySoFarThatNobodyFightsUnderTheKeys) {
    StartWithoutMonsters();
    RoleEntity& hero = *Fight::Hero();
    std::vector<Ref<Entity>> units{hero};
    for (float fromHero : {1.4f, -12.f, -12.f, -12.f})
        units.push_back(
            Utils::CreateMonster("EntityEnemy1", /*hp=*/1000, /*damage=*/0, hero.GetPosition() + Vec2{fromHero, 0}));
    PlayFor(.2);
    for (const auto& unit : units) unit->_updateLock = true;
    PlayFor(20);

    EXPECT_GT(RightEdge(hero), 100) << "it does lean";
    EXPECT_LT(RightEdge(*units[1]), AreaOnScreen(Find("_goDailyRewardBtn")).x);
}
}
}
