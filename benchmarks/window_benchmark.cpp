// What a veteran's start takes, and which share of a core his game needs then, in a window where there is a display.
#include <set>
#include "engine/time/stopwatch.h"
#include "limit.h"
#include "stage/game_controller.h"
#include "started_game.h"
#include "support/veteran.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {

bool HasDisplay() {
    static const bool hasOne = [] {
        try {
            return Screen({}).Target() == nullptr;
        } catch (const NoScreen&) {
            return false;
        }
    }();
    return hasOne;
}

// Drawn as in a player's game, even if benchmarks before this one had all of it done on their own thread.
Screen::Options PlayersWindow() {
    unsetenv("LP_NUM_THREADS");
    return {.title = "Skyvander", .offscreen = !HasDisplay()};
}

const char* PlaceOfWindow() { return HasDisplay() ? "in a window" : "offscreen"; }

// `isOver` is asked after every frame.
void RunUntil(const std::function<bool()>& isOver) {
    auto ends = GameLoop::Get().onFrameEnd.Subscribe([&] {
        if (isOver()) Application::Get().Quit();
    });
    Application::Get().Run();
}

// The data folder of a veteran who has just left the game, with the tables and texts that it has downloaded.
struct VeteransFolder : EmptyFolder {
    VeteransFolder() {
        auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now());
        Program program({.data = Path(), .date = Moment(now - std::chrono::minutes(1))});
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) StartedGame::Frame();

        BecomeVeteran();
        StartedGame::StayAwake();
        program.Close();
    }
};

// Always the same work, of the kind that a start consists of.
void SortNames() {
    for (int repeat = 0; repeat < 100; ++repeat) {
        std::set<std::string> names;
        for (int i = 0; i < 1000; ++i) names.insert(fmt::format("a name of usual length {}", i * 7919 % 1000));
        benchmark::DoNotOptimize(names);
    }
}

// Until the hero has walked in. Without a window and stepped by hand, the game's thread has the same to do each time. A
// busy machine only ever adds to that: the least of many starts is judged, by the least of as many yardsticks.
void Starts(benchmark::State& state) {
    VeteransFolder folder;
    ThreadTimes starts, yardsticks;
    double longestFrame = HUGE_VAL;
    int count = 0;
    for (auto _ : state) {
        std::optional<Program> program;
        ThreadTimes frames;
        starts.Take([&] {
            program.emplace(Program::Options{.data = folder.Path(), .date = FirstDate, .resumesClock = true});
            for (count = 0; !ORVGame::IsPlaying(); ++count) frames.Take(StartedGame::Frame);
        });
        longestFrame = std::min(longestFrame, frames.Longest());
        yardsticks.Take(SortNames);
    }

    state.counters["ms"] = starts.Shortest() * 1000;
    Limit(state, "yardsticks", starts.Shortest() / yardsticks.Shortest(), 6.2);
    Limit(state, "yardsticks_in_longest_frame", longestFrame / yardsticks.Shortest(), 1.8);
    Limit(state, "frames", count, 130);  // a wait takes no work
}

BENCHMARK(Starts)->Unit(benchmark::kMillisecond)->Iterations(30);

enum class Sight { Fight, IdleScreen };

// All that the game's thread does, with what the graphics library does on it; that library's own threads do not count.
// The share is that of sixty frames a second: a machine that makes fewer does not look thriftier for it.
void ShareOfACore(benchmark::State& state, Sight sight) {
    constexpr int framesToSettle = 2 * 60, frames = 15 * 60;
    VeteransFolder folder;
    Program program({.data = folder.Path(), .screen = PlayersWindow()});

    for (auto _ : state) {
        int frame = 0;
        Stopwatch measured;
        std::chrono::nanoseconds begin;
        RunUntil([&] {
            if (frame == 0 && !ORVGame::IsPlaying()) return false;

            StartedGame::DeclineOffers();
            if (++frame == 1) {
                GameController::Instance()->_auto = true;
                SafeModeController::Instance()->OnSafeModeControllerTouch(sight == Sight::IdleScreen);
            }
            if (frame == framesToSettle) {
                begin = ThreadClock::now();
                measured = {};
            }
            return frame == framesToSettle + frames;
        });

        double busy = std::chrono::duration<double>(ThreadClock::now() - begin).count();
        state.counters["frames_a_second"] = frames / measured.Microseconds() * 1e6;
        Limit(state, "percent", busy / (frames * GameLoop::FrameLength) * 100, sight == Sight::Fight ? 10 : 3);
    }
    state.SetLabel(PlaceOfWindow());
}

BENCHMARK_CAPTURE(ShareOfACore, fight, Sight::Fight)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(ShareOfACore, idle_screen, Sight::IdleScreen)->Iterations(1)->Unit(benchmark::kSecond);
}
}
