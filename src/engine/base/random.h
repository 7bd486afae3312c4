// Random numbers, the one source of chance in the game. The same seed plays the same game.
#pragma once
#include <cstdint>

#include "geometry.h"

namespace Orvane::inline Engine {

class Random {
public:
    explicit Random(uint64_t seed = 1) : _state(seed) {}

    uint64_t Next() {  // splitmix64: every seed is a good one, also 0
        uint64_t z = (_state += 0x9E3779B97F4A7C15u);
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
        return z ^ (z >> 31);
    }
    int Range(int from, int end) {  // `end` itself never comes; an empty range gives `from`
        return end > from ? from + int(Next() % uint64_t(int64_t(end) - from)) : from;
    }
    float Range(float from, float to) { return from + (to - from) * Unit(); }  // both ends may come
    float Unit() { return float(Next() >> 40) / float((1 << 24) - 1); }
    bool Coin() { return Next() >> 63; }
    Vec2 Direction() { return Vec2{1, 0}.Rotated(Range(0.f, 360.f)); }
    Vec2 InCircle(float radius = 1) { return Direction() * (radius * std::sqrt(Unit())); }

private:
    uint64_t _state;
};
}
