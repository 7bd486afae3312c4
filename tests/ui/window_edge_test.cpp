#include "engine/ui/canvas.h"
#include "engine/ui/graphics.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using SideKeys = PlayedGame;

TEST_F(SideKeys, LeaveTheFightInAWideWindowAndArePressedThere) {
    options.screen = Screen::Options{.width = 960, .height = 540, .offscreen = true};
    StartFight();
    PlayFor(1);

    Rect key = AreaOnScreen(Find("ButtonTabsLeftSide/buttonShow"));
    EXPECT_TRUE(Graphics::Get().GetScreen().Visible().Holds(key));
    EXPECT_LT(key.Centre().x, Screen::Canvas.x);

    Click("ButtonTabsLeftSide/buttonShow");
    EXPECT_TRUE(IsShown("ButtonTabsLeftSide/buttonSettings"));
}
}
}
