// Localised texts, and the formatting of numbers, percentages and spans of time. The language, not the machine, says
// what stands between thousands and before decimals; 1.9 K looks the same in all.
#pragma once
#include <fmt/core.h>

#include <chrono>
#include <concepts>
#include <cstdint>
#include <string>
#include <vector>

namespace Orvane {

// The text of a key, with the values in its places {0}, {1} ... A key that has none stands for itself.
template <class... Values> std::string ToLocalizedString(std::string_view key, const Values&... values);
std::string FillPlaces(std::string text, const std::vector<std::string>& values);

int ToNumber(std::string_view text);  // 0 for what is no whole number

namespace Utils {

std::string GetThousandCommaText(std::integral auto number);  // 1,234,567
std::string GetThousandCommaText(float number);               // rounded; what rounds to nothing shows nothing
std::string GetTextDamage(int64_t damage);                    // 1.9 K, 2 M, 3.1 B; never rounded up

std::string GetReplaceTime3(int seconds);        // 1:02:03:04 with days, 05:00 without hours
std::string GetLeftTimeString(int64_t seconds);  // the two largest units: 1D 2H, 3H 4M, 5M 6S, 7S
std::string ConvertSeconds(int seconds);         // 1时2分3秒

std::string GetClockText(std::chrono::milliseconds left);  // 25:00:07 with all its hours; never below 00:00:00
}

namespace StringUtils {

std::string GetPrettyPercentString(float fraction);                   // 25%, 25.5% or 25.55%
std::string GetPrettyTimeSpanString(std::chrono::milliseconds span);  // 2h, 2h 05m, 5m, 05m 07s; days are left out
}

namespace Utils {
std::string LocalNumber(std::string number);  // "1234.5", as the player's language writes it
std::string GetThousandCommaText(std::integral auto number) { return LocalNumber(std::to_string(number)); }
}

std::string FindText(std::string_view key);  // the tables answer it: spec_data_controller.cpp
template <class... Values> std::string ToLocalizedString(std::string_view key, const Values&... values) {
    return FillPlaces(FindText(key), {fmt::format("{}", values)...});
}
}
