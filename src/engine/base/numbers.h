// Saturating conversions and arithmetic for whole numbers.
#pragma once
#include <cmath>
#include <concepts>
#include <limits>
#include <type_traits>

namespace Orvane::inline Engine {

// A whole number of a fraction: towards zero, and the nearest there is for what does not fit. No number gives 0.
// What rounding alone keeps from the next whole number has reached it: 20% of 5 is 1, though 20 * .01f * 5 is less.
template <std::integral Whole> constexpr Whole ToWhole(std::floating_point auto value) {
    using Limits = std::numeric_limits<Whole>;
    if (value != value) return 0;
    if (value <= static_cast<decltype(value)>(Limits::min())) return Limits::min();
    if (value >= static_cast<decltype(value)>(Limits::max())) return Limits::max();

    constexpr auto fewRoundings = 2 * std::numeric_limits<decltype(value)>::epsilon();
    auto nearest = std::round(value);
    return static_cast<Whole>(std::abs(nearest - value) <= fewRoundings * std::abs(nearest) ? nearest : value);
}

// Sums and differences that stop at the largest and the smallest value there is.
template <std::integral Whole> constexpr Whole Plus(Whole one, std::type_identity_t<Whole> other) {
    using Limits = std::numeric_limits<Whole>;
    Whole sum;
    return !__builtin_add_overflow(one, other, &sum) ? sum : other < 0 ? Limits::min() : Limits::max();
}
template <std::integral Whole> constexpr Whole Minus(Whole one, std::type_identity_t<Whole> other) {
    using Limits = std::numeric_limits<Whole>;
    Whole rest;
    return !__builtin_sub_overflow(one, other, &rest) ? rest : other < 0 ? Limits::max() : Limits::min();
}
}
