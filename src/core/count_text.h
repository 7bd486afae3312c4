// A number that counts from one value to another inside a text: balances, gauges, the hero's power.
//
//   CountText(*_amount, shown, now, 0.3f, Utils::GetThousandCommaText<int>).Ease(Ease::Linear).Real();
#pragma once
#include <fmt/core.h>

#include "engine/time/tween.h"
#include "engine/ui/text.h"

namespace Orvane {

template <class Number> Tween CountText(Text& label, Number from, Number to, float seconds,
                                        std::type_identity_t<std::function<std::string(Number)>> write = {}) {
    auto show = [label = Ref<Text>(label), write = std::move(write)](Number now) {
        label->Set(write ? write(now) : fmt::format("{}", now));
    };
    return Animate(from, to, seconds, std::move(show)).Of(label);
}
}
