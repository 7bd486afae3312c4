#include "ui/common_loading_controller.h"

#include "engine/time/game_clock.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using LoadingOverlay = PlayedGame;

TEST_F(LoadingOverlay, KeepsTouchesOutAtOnceAndIsSeenOnlyWhenItTakesLong) {
    StartGame();
    auto isOpen = [] { return WhyUnreachable(Find("_autoButton")).empty(); };
    ASSERT_TRUE(PlayUntil(isOpen));
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    int timeOuts = 0;

    CommonLoadingController::SetActive(true, 7, [&] { ++timeOuts; });
    PlayFor(.1);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(IsShown("_goLoading"));
    PlayFor(1);
    EXPECT_TRUE(IsShown("_goLoading"));
    PlayFor(6);
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(timeOuts, 1);

    CommonLoadingController::SetActive(true, 7, [&] { ++timeOuts; });
    CommonLoadingController::SetActive(false);
    PlayFor(8);
    EXPECT_EQ(timeOuts, 1);
}
}
}
