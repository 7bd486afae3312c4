// A stopwatch on the machine's clock, for reports about speed. No rule of a game may depend on it.
#pragma once
#include <chrono>

namespace Orvane::inline Engine {

class Stopwatch {
public:
    double Microseconds() const {
        return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - _start).count();
    }

private:
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};
}
