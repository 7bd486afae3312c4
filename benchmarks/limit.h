// What must stay fast or small says how far it may go. Beyond that the benchmark fails, and ./bench with it.
#pragma once
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <algorithm>
#include <chrono>
#include <vector>

namespace Orvane {

inline void Limit(benchmark::State& state, const char* what, double is, double most) {
    state.counters[what] = is;
    if (is > most) state.SkipWithError(fmt::format("{} is {:.4g}, the limit is {:g}", what, is, most).c_str());
}

// The middle one of many times: what else the machine does meanwhile hardly moves it.
class Times {
public:
    template <class Work> void Take(Work work) {
        auto start = std::chrono::steady_clock::now();
        work();
        _seconds.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    double Last() const { return _seconds.back(); }
    double Median() { return Percentile(50); }
    double Percentile(int percent) {
        auto place = _seconds.begin() + std::ssize(_seconds) * percent / 100;
        std::nth_element(_seconds.begin(), place, _seconds.end());
        return *place;
    }

private:
    std::vector<double> _seconds;
};
}
