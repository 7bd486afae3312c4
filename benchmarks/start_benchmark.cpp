// A start with the tables and texts of the last one, as the player sees it: in its window and at its pace. Its floor is
// an empty window. Beyond that it may take 400 ms from the first line to the running game, and no frame more than 50.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "core/app/program.h"
#include "core/main_controller.h"
#include "engine/base/log.h"
#include "engine/time/stopwatch.h"

namespace Orvane {
static void Starts(benchmark::State& state) {
    KeptLog log;
    const Screen::Options window{.offscreen = true};
    std::string folder = std::filesystem::temp_directory_path() / ("start_benchmark" + std::to_string(getpid()));
    double floor = 0, longest = 0;
    auto start = [&] {
        Stopwatch time;
        Program program({.data = folder, .screen = window});
        std::optional<Stopwatch> frame;
        auto heard = GameLoop::Get().onFrameEnd.Subscribe([&] {
            if (frame) longest = std::max(longest, frame->Microseconds() / 1000);
            frame.emplace();
            if (auto main = MainController::Instance(); main && main->Initialized) program.application.Quit();
        });
        program.application.Run();
        return time.Microseconds() / 1e6;
    };
    start();  // makes the player and keeps what it has downloaded
    longest = 0;
    for (auto _ : state) {
        state.SetIterationTime(start());
        Stopwatch time;
        Screen screen(window);
        Pages pages(screen.Renderer());
        floor += time.Microseconds() / 1000;
    }
    state.counters["floor_ms"] = benchmark::Counter(floor, benchmark::Counter::kAvgIterations);
    state.counters["longest_frame_ms"] = longest;
    std::filesystem::remove_all(folder);
}

BENCHMARK(Starts)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);
}
