#include <benchmark/benchmark.h>

#include "engine/drawing/puppet.h"

using namespace Orvane;

// A hundred units in one frame: time and events, and with `posed` also where all their parts are.
static void HundredPuppets(benchmark::State& state, bool posed) {
    auto shelf = ReadPuppets(SOURCE_FOLDER "/assets/puppets");
    std::vector<Puppet> puppets;
    for (int i = 0; i < 100; ++i) {
        auto& puppet = puppets.emplace_back(shelf.at(i % 10 ? "EntityEnemy" + std::to_string(i % 10) : "Hero1"));
        puppet.Play(i % 2 ? "Move" : "Attack", true);
        puppet.Advance(float(i) / 100);
    }
    for (auto _ : state)
        for (auto& puppet : puppets) {
            puppet.Advance(1 / 60.f);
            if (posed) benchmark::DoNotOptimize(puppet.PlaceOf("figure"));
        }
}

BENCHMARK_CAPTURE(HundredPuppets, Advance, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(HundredPuppets, AdvanceAndPose, true)->Unit(benchmark::kMicrosecond);
