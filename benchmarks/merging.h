// What is asked of every key that merges all there is: an answer before anybody notices a pause.
#pragma once
#include "limit.h"
#include "started_game.h"

namespace Orvane {

inline void MergeAll(benchmark::State& state, const std::function<void()>& collect,
                     const std::function<void()>& merge) {
    StartedGame game;
    ThreadTimes presses;
    for (auto _ : state) {
        collect();
        presses.Take(merge);
        state.SetIterationTime(presses.Last());
    }
    Limit(state, "ms", presses.Median() * 1000, 50);
}

inline void ForMerging(benchmark::internal::Benchmark* benchmark) {
    benchmark->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);
}
}
