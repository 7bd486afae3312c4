// What must stay fast or small says how far it may go. Beyond that the benchmark fails, and ./bench with it.
#pragma once
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <algorithm>
#include <chrono>
#include <ctime>
#include <vector>

namespace Orvane {

inline bool isAnyLimitBroken = false;

// The benchmark goes on, so that all its figures are seen beside the one that is too high.
inline void Limit(benchmark::State& state, const std::string& what, double is, double most) {
    state.counters[what] = is;
    if (is <= most) return;

    isAnyLimitBroken = true;
    fmt::print("TOO HIGH below: {} is {:.4g}, the limit is {:g}\n", what, is, most);
}

inline double Percentile(std::vector<double> values, int percent) {
    auto place = values.begin() + std::ssize(values) * percent / 100;
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

inline double Median(const std::vector<double>& values) { return Percentile(values, 50); }

// Stands still while this thread waits for a core: for work that waits for no other thread.
struct ThreadClock {
    static std::chrono::nanoseconds now() {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
    }
};

// The middle one of many times: what else the machine does meanwhile hardly moves it.
template <class Clock> class TimesOn {
public:
    template <class Work> void Take(Work work) {
        auto start = Clock::now();
        work();
        _seconds.push_back(std::chrono::duration<double>(Clock::now() - start).count());
    }
    double Last() const { return _seconds.back(); }
    double Shortest() const { return std::ranges::min(_seconds); }
    double Longest() const { return std::ranges::max(_seconds); }
    double Median() const { return Percentile(50); }
    double Percentile(int percent) const { return Orvane::Percentile(_seconds, percent); }

private:
    std::vector<double> _seconds;
};

using Times = TimesOn<std::chrono::steady_clock>;
using ThreadTimes = TimesOn<ThreadClock>;
}
