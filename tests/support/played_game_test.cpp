// The fixtures must refuse what a person could not do: else every test on them passes for a game that nobody can play.
#include "played_game.h"

#include <gtest/gtest-spi.h>

#include "engine/ui/button.h"
#include "engine/ui/group.h"
#include "engine/ui/scroll_area.h"
#include "running_game.h"

namespace Orvane {
namespace {
std::string RefusalOf(const std::function<void()>& act) {
    try {
        act();
    } catch (const std::runtime_error& refusal) {
        return refusal.what();
    }
    return "";
}

struct Driving : PlayedGame {
    Driving() {
        options.scene = "DriverCases";
        options.prefabs = {SOURCE_FOLDER "/tests/support/prefabs"};
        Launch();
    }
};

TEST_F(Driving, FindsOnlyWhatIsShown) {
    const std::pair<const char*, size_t> cases[]{
        {"DriverCases/free", 1}, {"target", 1},  {"list/row", 3},  {"row[2]", 1}, {"row[3]", 0},
        {"slot[1]", 1},          {"slot[0]", 0}, {"list/free", 0}, {"off", 0},    {"faded", 0},
    };
    for (auto [path, count] : cases) EXPECT_EQ(FindAll(path).size(), count) << path;

    EXPECT_EQ(RefusalOf([] { Find<ScrollArea>("free"); }), "no ScrollArea free is shown");
    EXPECT_TRUE(RefusalOf([] { Find("row"); }).starts_with("row is shown 3 times"));
}

TEST_F(Driving, TouchesOnlyWhatAFingerReaches) {
    int clicks = 0;
    for (const char* path : {"free", "under", "row[2]"}) Find<Button>(path).OnClick([&] { ++clicks; });

    Click("free");
    EXPECT_EQ(RefusalOf([] { Click("under"); }), "DriverCases/under is covered by DriverCases/over/_face");
    EXPECT_NE(RefusalOf([] { Click("row[2]"); }), "");
    EXPECT_EQ(clicks, 1);

    Drag("list", {0, 400});
    PlayFor(2);
    Click("row[2]");
    EXPECT_EQ(clicks, 2);
}

TEST_F(Driving, ALoggedErrorFailsTheTest) {
    AllowErrors("foreseen");
    LogError("a foreseen one");
    LogError("a surprise");
    EXPECT_NONFATAL_FAILURE(Close(), "a surprise");
}

TEST_F(PlayedGame, ShowsWhatAKeyOpens) {
    UseScreen();
    StartGame();
    Snapshot before = Picture(options.data + "/before.png");

    Press(Key::Escape);
    PlayFor(.5);
    EXPECT_TRUE(Picture(options.data + "/after.png").pixels != before.pixels);

    Click("DialogExit/_close");
    EXPECT_TRUE(PlayUntil([] { return !IsShown("DialogExit/_close"); }));
}

TEST_F(RunningGame, TakesScreens) {
    bool wasClicked = false;
    MakeOnCanvas("Button").Find<Button>()->OnClick([&] { wasClicked = true; });
    Click("Button");
    EXPECT_TRUE(wasClicked);
}
}
}
