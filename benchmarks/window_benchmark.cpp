// A veteran's game at its own pace, in a window where there is a display: the start, and the share of a core after it.
#include "core/event_manager.h"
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
class VeteransFolder {
public:
    VeteransFolder() {
        auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now());
        Program program({.data = _folder.Path(), .date = Moment(now - std::chrono::minutes(1))});
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) StartedGame::Frame();

        BecomeVeteran();
        StartedGame::StayAwake();
        program.Close();
    }

    Program::Options Launch() const { return {.data = _folder.Path(), .screen = PlayersWindow()}; }

private:
    EmptyFolder _folder;
};

struct Start {
    double ms = 0;  // from the first line until the first stage is on the screen
    double longestFrameMs = 0;
};

// The frames count until the hero has walked in.
Start TimeStart(const VeteransFolder& folder) {
    Stopwatch sinceLaunch;
    Program program(folder.Launch());

    Start start;
    Stopwatch frame;
    std::optional<Subscription> stages;
    bool isBuilt = false, isDrawn = false;
    RunUntil([&] {
        start.longestFrameMs = std::max(start.longestFrameMs, std::exchange(frame, {}).Microseconds() / 1000);
        if (isDrawn && start.ms == 0) start.ms = sinceLaunch.Microseconds() / 1000;
        isDrawn = isBuilt;  // by the next frame: a picture comes after its frame's end

        if (auto bus = OrvaneGameEventManager::Instance(); bus && !stages)
            stages = bus->RegisterEventHandler(WaveEvent::WaveStart, [&] { isBuilt = true; });
        return ORVGame::IsPlaying();
    });
    return start;
}

// Its floor is an empty window: on a slow or busy machine that takes longer, too. On a quiet one of today it takes
// about ten ordinary frames, and by turns a fifth less.
void Starts(benchmark::State& state) {
    VeteransFolder folder;
    std::vector<double> startsMs, longestFramesMs;
    Times floors;
    for (auto _ : state) {
        Start start = TimeStart(folder);
        if (start.ms == 0) return state.SkipWithError("no stage was built");

        state.SetIterationTime(start.ms / 1000);
        startsMs.push_back(start.ms);
        longestFramesMs.push_back(start.longestFrameMs);
        floors.Take([] {
            Screen screen(PlayersWindow());
            Pages pages(screen.Renderer());
        });
    }

    double floorMs = floors.Median() * 1000;
    state.counters["ms"] = Median(startsMs);
    state.counters["longest_frame_ms"] = Median(longestFramesMs);
    Limit(state, "floors", Median(startsMs) / floorMs, 3.6);
    Limit(state, "floors_in_longest_frame", Median(longestFramesMs) / floorMs, .3);
    state.SetLabel(PlaceOfWindow());
}

BENCHMARK(Starts)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);

enum class Sight { Fight, IdleScreen };

// All that the game's thread does, with what the graphics library does on it; that library's own threads do not count.
// The share is that of sixty frames a second: a machine that makes fewer does not look thriftier for it.
void ShareOfACore(benchmark::State& state, Sight sight) {
    constexpr int framesToSettle = 2 * 60, frames = 15 * 60;
    VeteransFolder folder;
    Program program(folder.Launch());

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
