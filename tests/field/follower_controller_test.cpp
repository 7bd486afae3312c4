#include "field/follower_controller.h"

#include "effects/camera_shake.h"
#include "stage/orv_game.h"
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

    Make<ORVGame>()._isRush = true;
    loop.Advance(2);
    EXPECT_NEAR(camera.position.x, 10, .01);
    EXPECT_NEAR(camera.position.y, 3.75f, .01);
}

TEST_F(CameraFollow, HasABossInThePictureWhenHeLands) {
    loop.Advance(1);
    Node& king = AddUnit({18, 0});
    follower.offsetCorrecterList = {&king};
    follower.FaceEnemies();
    loop.Advance(.5);
    EXPECT_TRUE(Utils::CheckObjectIsInCamera(king));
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
}
}
