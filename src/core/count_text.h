// A number that counts from one value to another inside a text: balances, gauges, the hero's power.
//
//   DOTextInt(*_amount, shown, now, 0.3f, Utils::GetThousandCommaText<int>).Ease(Ease::Linear).Real();
#pragma once
#include <fmt/core.h>

#include "engine/time/tween.h"
#include "engine/ui/text.h"

namespace Orvane {

template <class Number> struct CountText {
    using Convertor = std::function<std::string(Number)>;  // without one, the plain number

    Tween operator()(Text& label, Number from, Number to, float seconds, Convertor convertor = {}) const {
        auto show = [label = Ref<Text>(label), convertor = std::move(convertor)](Number now) {
            label->Set(convertor ? convertor(now) : fmt::format("{}", now));
        };
        return Animate(from, to, seconds, std::move(show)).Of(label);
    }
};

inline constexpr CountText<int> DOTextInt;
inline constexpr CountText<uint64_t> DOTextUInt;  // as wide as a balance
inline constexpr CountText<int64_t> DOTextLong;
inline constexpr CountText<float> DOTextFloat;
inline constexpr CountText<double> DOTextDouble;
}
