#include "effects/camera_shake.h"
#include "data/save/player_option.h"

#include "battle/fight.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct CameraShakeTest : RunningGame {
    CameraShake& shake = Make<CameraShake>();
    bool& playing = Make<Fight>()._isPlaying = true;

    CameraShakeTest() { Play(); }
};

TEST_F(CameraShakeTest, JoltsOnceAndDiesDown) {
    Utils::StartNewEarthQuake(.5f, .1f, 2);
    Utils::StartNewEarthQuake(.5f, .3f, 100);  // one is waiting already
    EXPECT_EQ(shake.offset, Vec2());
    loop.Advance(.15);
    float strength = shake.offset.Length();
    EXPECT_GT(strength, 0);
    EXPECT_LT(strength, 3);
    loop.Advance(1);
    EXPECT_EQ(shake.offset, Vec2());
}

TEST_F(CameraShakeTest, GoesOnUntilItsTimeOrTheStageIsOver) {
    Utils::StartNewEarthQuakeRepeat(1, 0, 1, 0);
    for (int i = 0; i < 5; ++i) {
        Vec2 before = shake.offset;
        loop.Advance(.1);
        EXPECT_NE(shake.offset, before);
    }
    playing = false;
    loop.Advance(.1);
    EXPECT_EQ(shake.offset, Vec2());

    playing = true;
    player->Option().camShake = false;
    Utils::StartNewEarthQuakeRepeat(1, 0, 1, 0);
    loop.Advance(.1);
    EXPECT_EQ(shake.offset, Vec2());
}

TEST_F(CameraShakeTest, AHerosJoltHoldsNoHeavyShakeBack) {
    Utils::StartNewEarthQuake(1, 0, .01f);
    Utils::StartNewEarthQuakeRepeat(1, 0, 100, 0);
    loop.Advance(.1);
    EXPECT_GT(shake.offset.Length(), 1);
}
}
}
