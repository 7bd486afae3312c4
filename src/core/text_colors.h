// The colour in which a value stands out inside a sentence on cream.
//
//   ToLocalizedString("relics_desc_3", Green("12%"))
#pragma once
#include <fmt/format.h>

#include <concepts>
#include <string>

#include "decimals.h"

namespace Orvane {

inline constexpr const char* ValueGreen = "#056c0c";

std::string Green(const auto& value) { return fmt::format("<color={}>{}</color>", ValueGreen, value); }
std::string Green(const std::floating_point auto& value) { return Green(Utils::LocalDecimals(value)); }
}
