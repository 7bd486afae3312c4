/*
 * Moves a game loop through time and checks the clock, the refilling counters and the paused flag
 * that depend on it. The fixture loads the option tables before it makes the timer manager. Tests
 * then set the clock through SetClock, as a server's answer would, and advance the loop by
 * seconds.
 */
#include "core/timer.h"

#include <gtest/gtest.h>

#include "core/dates.h"
#include "core/timer_manager.h"
#include "data/save/periodic_item.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "support/managers.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;

struct TimerTest : testing::Test {
    TimerTest() {
        auto& tables = MakeManager<SpecDataController>();
        // The GOLD_DUNGEON counter takes its numbers from these rows: at most 3 units, one back
        // every 60 seconds.
        GameSpec spec{
            .spec_option = {{1, "GOLD_DUNGEON_FREE_ENTER_COUNT", 3}, {2, "GOLD_DUNGEON_TOKEN_INTERVAL_SEC", 60}}};
        // Gives one default row to each table that is still empty; the options above stay as they
        // are.
        FieldAccess::Walk<GameSpec>(spec, [](std::string_view, auto& table) {
            if (table.empty()) table.emplace_back();
        });
        tables.SetSpecData(std::move(spec));
        tables.Initialize();
        timers = &MakeManager<TimerManager>();
    }

    KeptLog log;
    GameLoop loop{{.date = Utils::ConvertStringToDateTime("2026/01/05 09:00:00")}};
    TimerManager* timers;
};

TEST_F(TimerTest, TheServersFirstWordCounts) {
    EXPECT_EQ(Timer::TimeString(), "2026/01/05 09:00:00");
    loop.Advance(10);
    timers->SetClock(Utils::ConvertStringToDateTime("2026/03/01 00:00:00"));
    loop.Advance(90);
    // A second clock is ignored: time goes on from the first, 90 seconds after midnight.
    timers->SetClock(DateTime());
    EXPECT_EQ(Timer::TimeString(), "2026/03/01 00:01:30");
    // Past moments give negative seconds, not zero: 00:01:00 less 00:01:30 is -30.
    EXPECT_EQ(Timer::GetRemained(Utils::ConvertStringToDateTime("2026/03/01 00:01:00")), -30);
}

TEST_F(TimerTest, CountersRefillOneIntervalAfterTheOther) {
    timers->SetClock(Timer::Time());
    auto tokens = std::make_shared<PeriodicItem>();
    tokens->Init("GOLD_DUNGEON");
    EXPECT_TRUE(tokens->Use());
    // The first use starts the interval: 09:00:00 plus 60 seconds.
    EXPECT_EQ(tokens->targetTimeStr, "2026/01/05 09:01:00");
    loop.Advance(30);
    EXPECT_TRUE(tokens->Use() && tokens->Use());
    EXPECT_FALSE(tokens->Use());
    // Uses at 09:00:30 leave the running interval alone.
    EXPECT_EQ(tokens->targetTimeStr, "2026/01/05 09:01:00");
    loop.Advance(31);
    EXPECT_EQ(tokens->count, 1);
    // It is now 09:01:01, but the next target is counted from the last one, so no second is lost.
    EXPECT_EQ(tokens->targetTimeStr, "2026/01/05 09:02:00");
    loop.Advance(200);
    // 200 seconds hold more than the two intervals still due, yet the count stops at 3.
    EXPECT_EQ(tokens->count, 3);

    // Back after a day, with a time that cannot be read: all units come, one a second.
    auto loaded = std::make_shared<PeriodicItem>();
    loaded->key = "GOLD_DUNGEON";
    loaded->targetTimeStr = "2026/01/04 09:00:00";
    // A loaded record has its fields filled in directly, so Enroll takes the place of Init here.
    loaded->Enroll();
    loop.Advance(1.1);
    EXPECT_LT(loaded->count, 3);
    loop.Advance(3);
    EXPECT_EQ(loaded->count, 3);
}

TEST_F(TimerTest, ThePlayersComingAndGoing) {
    // Before the clock is set, pausing the loop leaves the flag alone.
    loop.SetPaused(true);
    EXPECT_FALSE(timers->paused);
    loop.SetPaused(false);
    timers->SetClock(Timer::Time());
    loop.Advance(.1);
    loop.SetPaused(true);
    EXPECT_TRUE(timers->paused);
    loop.SetPaused(false);
    // The flag is checked only after a frame has followed the return.
    loop.Advance(.1);
    EXPECT_FALSE(timers->paused);
}
}
}
