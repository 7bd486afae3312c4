// Hours of the whole game: what a normal stage costs, the longest frame that a player meets, and the memory.
#include <malloc.h>
#include <unistd.h>

#include <fstream>
#include <numeric>

#include "absent_renderer.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "limit.h"
#include "player/player.h"
#include "player/tour.h"
#include "stage/game_controller.h"
#include "started_game.h"
#include "support/veteran.h"

namespace Orvane {
namespace {
constexpr double Minute = 60, Hour = 60 * Minute;

enum class Save { New, Veteran };

// The patient player at a game that has just started.
struct Sitting {
    explicit Sitting(Save save, std::optional<Screen::Options> screen = {})
        : program({.data = folder.Path(), .date = FirstDate, .screen = screen}) {
        std::optional<PastTheOpening> past;
        if (save == Save::Veteran) past.emplace(PastTheOpening::Options{.isBeginner = true});

        program.application.onCloseRequest = [] { std::quick_exit(EXIT_FAILURE); };  // else he would wait for ever
        chronicle.Watch();
        while (!MainController::Instance() || !MainController::Instance()->Initialized) StartedGame::Frame();
        if (save == Save::Veteran) BecomeVeteran();
    }

    void PlayUntil(double seconds) {
        while (chronicle.Seconds() < seconds) player.TakeTurn();
    }

    EmptyFolder folder;
    Program program;
    Chronicle chronicle;
    Player player{chronicle};
};

// Auto battle from stage to stage, with the HUD in sight. The mean counts the changes of stage too.
void PlayNormalStages(benchmark::State& state, Save save) {
    constexpr double stretch = 10 * Minute;
    StartedGame game;
    if (save == Save::Veteran) BecomeVeteran();
    game.StayAwake();
    GameController::Instance()->_auto = true;

    ThreadTimes stretches;
    for (auto _ : state)
        stretches.Take([&] {
            for (int second = 0; second < stretch; ++second) {
                game.DeclineOffers();
                GameLoop::Get().Advance(1);
            }
        });
    state.counters["stage"] = double(PlayerDataController::Instance()->GetStage());
    Limit(state, "us_a_frame", stretches.Median() / stretch * GameLoop::FrameLength * 1e6, 40);
}

BENCHMARK_CAPTURE(PlayNormalStages, new, Save::New)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PlayNormalStages, veteran, Save::Veteran)->Iterations(5)->Unit(benchmark::kMillisecond);

// Milliseconds, from the end of one frame to the end of the next: a touch is answered between the two. Each is drawn.
std::vector<double> TimeFrames(Save save, const std::function<void(Sitting&)>& play) {
    Sitting sitting(save, window);
    Player::PlayFor(1);
    Application::Get().Draw();  // the start is over

    std::vector<double> frames;
    AbsentRenderer noRenderer;
    auto begin = ThreadClock::now();
    auto ends = GameLoop::Get().onFrameEnd.Subscribe([&] {
        Application::Get().DrawPicture();
        auto end = ThreadClock::now();
        frames.push_back(std::chrono::duration<double, std::milli>(end - std::exchange(begin, end)).count());
    });
    play(sitting);
    return frames;
}

// Each iteration plays the same. A frame's shortest time is its own; the rest was a hiccup of the machine.
void HoldLongestFrame(benchmark::State& state, Save save, const std::function<void(Sitting&)>& play) {
    std::vector<double> frames;
    for (auto _ : state) {
        std::vector<double> again = TimeFrames(save, play);
        if (frames.empty()) frames = again;
        if (frames.size() != again.size()) return state.SkipWithError("the same seed has played something else");

        std::ranges::transform(frames, again, frames.begin(), [](double a, double b) { return std::min(a, b); });
    }

    state.counters["mean_us"] = std::accumulate(frames.begin(), frames.end(), 0.) * 1000 / double(frames.size());
    Limit(state, "longest_ms", std::ranges::max(frames), GameLoop::FrameLength * 1000);
}

void PlayAnHour(benchmark::State& state, Save save) {
    HoldLongestFrame(state, save, [](Sitting& sitting) { sitting.PlayUntil(Hour); });
}

BENCHMARK_CAPTURE(PlayAnHour, new, Save::New)->Iterations(3)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(PlayAnHour, veteran, Save::Veteran)->Iterations(3)->Unit(benchmark::kSecond);

void TourAllDialogs(benchmark::State& state) {
    HoldLongestFrame(state, Save::Veteran,
                     [](Sitting& sitting) { TakeTour(sitting.player, /*folder=*/{}, ShutWays::AreExpected); });
}

BENCHMARK(TourAllDialogs)->Iterations(3)->Unit(benchmark::kSecond);

// All that the process has in memory, with its libraries and, without a graphics card, its textures.
double ResidentMb() {
    size_t reserved = 0, pages = 0;
    std::ifstream("/proc/self/statm") >> reserved >> pages;
    return double(pages) * getpagesize() / (1 << 20);
}

// With a picture now and then, which loads what the player sees. The memory after an hour is the median of its last
// minutes: a save that is on its way to the server, or a clean-up just before, moves a single reading by megabytes.
void PlayTenHours(benchmark::State& state, Save save) {
    constexpr int framesBetweenPictures = 15 * 60, lastMinutes = 15;
    malloc_trim(0);  // what other benchmarks have left

    Sitting sitting(save, window);
    int frames = 0;
    auto ends = GameLoop::Get().onFrameEnd.Subscribe([&] {
        if (++frames % framesBetweenPictures == 0) StartedGame::Draw();
    });

    std::vector<double> hoursMb;
    std::vector<double> minutesMb;  // of the last hour
    for (auto _ : state) {
        minutesMb.clear();
        for (double played = 0; played < Hour; played += Minute) {
            sitting.PlayUntil(double(hoursMb.size()) * Hour + played + Minute);
            minutesMb.push_back(ResidentMb());
        }
        hoursMb.push_back(Median({minutesMb.end() - lastMinutes, minutesMb.end()}));
    }

    state.counters["second_hour_mb"] = hoursMb.at(1);
    state.counters["pages"] = Graphics::Get().pages.Count();
    Limit(state, "mb", std::ranges::max(minutesMb), 300);
    // A new player's grows by three percent until the twelfth hour, while there are things to see for the first time.
    Limit(state, "percent_over_second_hour", (hoursMb.back() / hoursMb.at(1) - 1) * 100, 4);
}

BENCHMARK_CAPTURE(PlayTenHours, new, Save::New)->Iterations(10)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(PlayTenHours, veteran, Save::Veteran)->Iterations(10)->Unit(benchmark::kSecond);
}
}
