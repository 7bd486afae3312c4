#pragma once
#include <concepts>
#include <limits>

namespace Orvane::inline Engine {

// A whole number of a fraction: towards zero, and the nearest there is for what does not fit. No number gives 0.
template <std::integral Whole> constexpr Whole ToWhole(std::floating_point auto value) {
    using Limits = std::numeric_limits<Whole>;
    if (value != value) return 0;
    if (value <= static_cast<decltype(value)>(Limits::min())) return Limits::min();
    if (value >= static_cast<decltype(value)>(Limits::max())) return Limits::max();
    return static_cast<Whole>(value);
}
}
