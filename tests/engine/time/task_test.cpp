// What coroutines promise to the game: who may end them, what they leave behind, and when they run.
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/game_loop.h"

namespace Orvane {
namespace {
struct Cleanup {
    static inline int done = 0;

    ~Cleanup() { ++done; }
};

struct Unit : Component {
    int hp = 1, ticks = 0;
    bool registered = true, shown = false;
    std::string log;
    Started speaking;
    static inline int freed = 0;
    FIELDS(hp)

    ~Unit() override { ++freed; }

    Task<int> Roar(int frames) const {
        for (int i = 0; i < frames; ++i) co_await NextFrame{};
        co_return frames * 10;
    }

    Task<> Attack() {
        log += "a";
        log += std::to_string(co_await Roar(0));
        log += std::to_string(co_await Roar(2));
    }

    Task<> Death() {
        co_await Seconds(.03);
        registered = false;
    }

    Task<bool> BeHit(Unit* bar) {
        hp = 0;
        if (bar) bar->GetNode().SetActive(false);
        co_await Death();
        co_return true;
    }

    Routine Burn(Unit* victim) {
        Cleanup c;
        co_await NextFrame{};
        co_await victim->BeHit(this);
        log += "never";
    }

    Routine Speak(bool waits) {
        if (waits) co_await Seconds(.01f);
    }

    Routine Endless() {
        Cleanup c;
        for (;;) {
            co_await NextFrame{};
            ++ticks;
        }
    }

    Task<> SwitchOff(int afterFrames) {
        co_await Roar(afterFrames);
        GetNode().SetActive(false);
    }

    Routine Strike(int flightFrames, int blowFrames) {
        Cleanup c;
        co_await Roar(flightFrames);
        co_await SwitchOff(blowFrames);
        log += "never";
    }

    Routine Attacks(int flightFrames, int blowFrames) {
        co_await Strike(flightFrames, blowFrames);
        log += "never";
    }

    Routine ShowWhileRunning(bool restartsItself = false) {
        struct Guard {
            bool& shown;

            ~Guard() { shown = false; }
        } guard{shown};

        shown = true;
        co_await NextFrame{};
        if (restartsItself) {
            enabled.StopAll();
            enabled.Start([this] { return Endless(); });
            log += shown ? "alive" : "freed";
        }
        co_await Endless();
    }

    Routine SwitchOffAtOnce() {
        GetNode().SetActive(false);
        for (;;) {
            co_await NextFrame{};
            ++ticks;
        }
    }

    Routine FailLater() {
        co_await NextFrame{};
        throw std::runtime_error("no such sound");
    }

    Task<> Fail() {
        co_await NextFrame{};
        throw std::runtime_error("no such prefab");
    }

    Task<> Throw(Unit* dice) {
        Cleanup c;
        co_await EndOf(dice->enabled.Start([dice] { return dice->Endless(); }));
        shown = true;
    }
};

struct Tasks : testing::Test {
    GameLoop loop{{.date = DateTime()}};

    Unit& Make(const char* name) { return (new Node(name, &loop.Root()))->Add(MakeComponent<Unit>()); }

    void Frames(int count) { loop.Advance(count / 60.); }

    void SetUp() override { Cleanup::done = Unit::freed = 0; }
};

TEST_F(Tasks, RunAtOnceUpToTheirFirstWait) {
    Unit& unit = Make("unit");
    unit.Attack();
    EXPECT_EQ(unit.log, "a0");
    Frames(2);
    EXPECT_EQ(unit.log, "a020");
}

TEST_F(Tasks, GoOnWhenTheRoutineThatAwaitsThemIsCutOff) {
    Unit &victim = Make("victim"), &status = Make("status");
    status.enabled.Start([&] { return status.Burn(&victim); });  // its tick kills and switches off its own holder
    Frames(5);
    EXPECT_TRUE(victim.hp == 0 && !victim.registered && status.log.empty());
    EXPECT_EQ(Cleanup::done, 1);
}

TEST_F(Tasks, RoutinesEndWithTheirPeriod) {
    Unit& unit = Make("unit");
    unit.enabled.Start([&] { return unit.SwitchOffAtOnce(); });
    Frames(5);
    EXPECT_EQ(unit.ticks, 0);
    EXPECT_EQ(unit.enabled.Start([&] { return unit.Endless(); }), nullptr);  // switched off: nothing starts

    unit.life.Start([&] { return unit.Endless(); });
    Frames(1);
    unit.GetNode().Destroy();
    Frames(2);
    EXPECT_TRUE(unit.freed == 1 && Cleanup::done == 1);
}

TEST_F(Tasks, AnObjectThatKeepsItsFinishedRoutineIsStillFreed) {
    struct Case {
        bool waits, startsAnother;
    };

    for (Case with : {Case{true, false}, Case{true, true}, Case{false, false}}) {
        Unit::freed = 0;
        Unit& unit = Make("unit");
        unit.speaking = unit.life.Start([&] { return unit.Speak(with.waits); });
        Frames(3);
        if (with.startsAnother) unit.life.Start([&] { return unit.Speak(with.waits); });

        unit.GetNode().Destroy();
        Frames(3);
        EXPECT_EQ(Unit::freed, 1) << with.waits << with.startsAnother;
    }
}

TEST_F(Tasks, ARoutineEndsAtTheTaskThatHasCutItOff) {
    struct Case {
        int flightFrames, blowFrames;
        bool isPartOfAnother;
    };

    for (Case one : {Case{0, 0, false}, {0, 1, false}, {1, 0, false}, {1, 0, true}, {1, 1, true}}) {
        Cleanup::done = 0;
        Unit& arrow = Make("arrow");
        auto attack = one.isPartOfAnother ? &Unit::Attacks : &Unit::Strike;
        arrow.enabled.Start([&] { return (arrow.*attack)(one.flightFrames, one.blowFrames); });
        Frames(4);
        EXPECT_EQ(arrow.log, "") << one.flightFrames << one.blowFrames << one.isPartOfAnother;
        EXPECT_EQ(Cleanup::done, 1);
    }
}

TEST_F(Tasks, ARoutineThatIsCutOffCleansUpBeforeTheNextOneBegins) {
    Unit& unit = Make("unit");
    auto start = [&] { return unit.enabled.Start([&] { return unit.ShowWhileRunning(); }); };
    start();
    Frames(2);

    unit.GetNode().SetActive(false);
    unit.GetNode().SetActive(true);
    EXPECT_FALSE(unit.shown);
    Started second = start();
    Frames(2);
    EXPECT_TRUE(unit.shown);

    second->Stop();
    start();
    Frames(2);
    EXPECT_TRUE(unit.shown);

    // Its own frame is not taken from under a routine that still runs.
    unit.enabled.StopAll();
    unit.enabled.Start([&] { return unit.ShowWhileRunning(true); });
    Frames(2);
    EXPECT_EQ(unit.log, "alive");
    EXPECT_FALSE(unit.shown);
}

TEST_F(Tasks, ALongFrameMovesTheCalendarInFullAndTheBattleALittle) {
    auto& clock = GameClock::Get();
    auto before = Moment(clock.Date());
    loop.Frame(25 * 3600);
    EXPECT_EQ(Moment(clock.Date()) - before, std::chrono::hours(25));
    EXPECT_EQ(clock.DeviceMilliseconds(), 25 * 3600 * 1000);
    EXPECT_NEAR(clock.Now(), GameLoop::LongestFrame, 1e-6);

    loop.SetPaused(true);
    loop.Frame(3600);
    EXPECT_EQ(Moment(clock.Date()) - before, std::chrono::hours(26));
    EXPECT_NEAR(clock.Now(), GameLoop::LongestFrame, 1e-6);
}

TEST_F(Tasks, WhoAwaitsARoutineThatIsCutOffEndsQuietly) {
    KeptLog log;
    Unit &board = Make("board"), &dice = Make("dice");
    board.Throw(&dice);
    Frames(3);
    dice.GetNode().SetActive(false);
    Frames(3);
    EXPECT_TRUE(!board.shown && Cleanup::done == 2);
    EXPECT_TRUE(log.Lines(LogLevel::Error).empty());
}

TEST_F(Tasks, FailuresAreToldOnceWithTheNameOfTheWork) {
    KeptLog log;
    Unit& unit = Make("unit");
    unit.Fail();
    unit.life.Start([&] { return unit.FailLater(); });
    Frames(3);
    auto lines = log.Lines(LogLevel::Error);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_NE(lines[0].find("Fail"), std::string::npos);
    EXPECT_NE(lines[0].find("no such prefab"), std::string::npos);
}

TEST_F(Tasks, WhatStillWaitsAtTheEndOfTheGameIsThrownAway) {
    {
        GameLoop other{{.date = DateTime()}};
        auto& unit = (new Node("unit", &other.Root()))->Add(MakeComponent<Unit>());
        [](Unit* unit) -> Task<> {
            Cleanup c;
            co_await Seconds(1000);
            co_await unit->Roar(1);
        }(&unit);
        other.Advance(.1);
    }
    EXPECT_TRUE(Cleanup::done == 1 && Unit::freed == 1);
}

TEST_F(Tasks, WaitsFollowTheirClock) {
    std::string heard;
    auto wait = [](std::string* heard, char name, double seconds, bool real) -> Task<> {
        co_await Seconds(seconds, real);
        *heard += name;
    };
    auto half = GameClock::Get().scale.Ask(TimePriority::Aiming, .5f);
    wait(&heard, 'a', .2, false);
    wait(&heard, 'b', .2, true);
    loop.Advance(.25);
    EXPECT_EQ(heard, "b");
    {
        auto pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
        loop.Advance(1);
        EXPECT_EQ(heard, "b");
    }
    loop.Advance(.25);
    EXPECT_EQ(heard, "ba");
}

TEST_F(Tasks, AnswersOfOtherThreadsComeInTheOrderOfTheRequests) {
    std::string heard;
    auto ask = [](std::string* heard, char name, int milliseconds) -> Task<> {
        *heard += co_await Answers::Get().Compute([=] {
            std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
            return name;
        });
    };
    ask(&heard, 'a', 20);
    ask(&heard, 'b', 0);
    Frames(1);
    EXPECT_EQ(heard, "ab");
}

TEST_F(Tasks, TheDateStandsStillForTheWorkOfOtherThreads) {
    DateTime asked = GameClock::Get().Date();
    auto seen = Answers::Get().Compute([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return GameClock::Get().Date();
    });
    GameLoop::Get().Frame(3600);
    EXPECT_EQ(seen.Result(), asked);
}

TEST_F(Tasks, EventsSurviveHandlersThatComeAndGo) {
    KeptLog log;
    Event<int> event;
    std::string heard;
    Subscription second, late;
    auto first = event.Subscribe([&](int value) {
        heard += "1:" + std::to_string(value) + " ";
        second.End();
        late = event.Subscribe([&](int) { heard += "late "; });
        throw std::runtime_error("bad handler");
    });
    second = event.Subscribe([&](int) { heard += "2 "; });
    auto third = event.Subscribe([&](int) { heard += "3 "; });
    event.Raise(7);
    EXPECT_EQ(heard, "1:7 3 ");
    EXPECT_TRUE(log.Has("bad handler"));
    first.End();
    event.Raise(8);
    EXPECT_EQ(heard, "1:7 3 3 late ");
}
}
}
