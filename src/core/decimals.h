// Numbers whose thousands are not grouped, with the decimals that the player's language writes: 1234,5 in German.
#pragma once
#include <algorithm>

#include "texts.h"

namespace Orvane::Utils {

inline std::string LocalDecimals(std::string_view number) {
    size_t point = std::min(number.find('.'), number.size());
    return std::string(number.substr(0, point)) + LocalNumber(std::string(number.substr(point)));
}

inline std::string LocalDecimals(float number) { return LocalDecimals(fmt::format("{}", number)); }
}
