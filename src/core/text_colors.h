// The colour in which a value stands out inside a sentence on cream.
//
//   ToLocalizedString("relics_desc_3", Green("12%"))
#pragma once
#include <fmt/format.h>

#include <string>

namespace Orvane {

inline constexpr const char* ValueGreen = "#056c0c";

std::string Green(const auto& value) { return fmt::format("<color={}>{}</color>", ValueGreen, value); }
}
