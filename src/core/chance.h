// All that is left to chance, from the game's one random source: whether a thing happens, rolls, and draws from lists.
#pragma once
#include <span>

#include "engine/game_loop.h"

namespace Orvane::Utils {

// The place that a draw by these weights falls on; -1 without any.
int GetRandomProbIndex(std::span<const float> weights);

// Whether something with this chance comes. Fractions of a per cent count, 0 never comes, and 100 always.
inline bool Happens(float percent) {
    constexpr int lotsPerPercent = 10'000;
    return float(GameLoop::Get().random.Range(0, 100 * lotsPerPercent)) < percent * lotsPerPercent;
}

// One roll that decides between several things, by limits.
inline int RollPercent() { return GameLoop::Get().random.Range(1, 101); }    // 1 to 100
inline int RollPerMille() { return GameLoop::Get().random.Range(1, 1001); }  // 1 to 1000

// `list` has at least one element.
template <class List> auto& RandomPick(List& list) {
    return list[GameLoop::Get().random.Range(0, int(std::size(list)))];
}
}
