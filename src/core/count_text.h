// A number that counts from one value to another inside a text: balances, gauges, the hero's power. It counts evenly,
// unless another ease is set.
//
//   DOTextInt(*_amount, shown, now, 0.3f, Utils::GetThousandCommaText<int>).Real();
#pragma once
#include <fmt/core.h>

#include "engine/ui/motions.h"

namespace Orvane {

template <class Number> struct CountText {
    using Convertor = std::function<std::string(Number)>;  // without one, the plain number

    Tween operator()(Text& label, Number from, Number to, float seconds, Convertor convertor = {}) const {
        if (!convertor) convertor = [](Number now) { return fmt::format("{}", now); };
        return CountTo(label, from, to, seconds, std::move(convertor));
    }
};

inline constexpr CountText<int> DOTextInt;
inline constexpr CountText<uint64_t> DOTextUInt;  // as wide as a balance
inline constexpr CountText<int64_t> DOTextLong;
inline constexpr CountText<float> DOTextFloat;
inline constexpr CountText<double> DOTextDouble;
}
