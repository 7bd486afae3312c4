#include "audit.h"

#include <fmt/format.h>

#include <algorithm>

#include "data/save/player_data.h"

namespace Orvane {
namespace {
using Findings = std::map<std::string, std::string>;

// In these -1 stands for "none".
constexpr std::string_view mayBeNone[] = {"enhanceStage", "enhanceStageFix2", "stepPlayTimeNew", "_rewardSubId"};

template <class Number> bool IsPossible(Number number, std::string_view name) {
    if constexpr (std::is_unsigned_v<Number>)
        return number <= std::numeric_limits<Number>::max() / 2;  // no play earns what a wrapped one reads as
    else if (number == -1)
        return std::ranges::count(mayBeNone, name);
    else
        return number >= 0 && std::isfinite(double(number));
}

template <class T> void Audit(const T& value, const JsonPath& path, Findings& findings) {
    constexpr bool holdsNoCount = std::is_same_v<T, bool> || std::is_enum_v<T> || std::is_same_v<T, DateTime> ||
                                  std::is_convertible_v<T, std::string_view>;
    if constexpr (holdsNoCount) {
        return;
    } else if constexpr (std::is_arithmetic_v<T>) {
        if (!IsPossible(value, path.name)) findings[path.Text()] = fmt::to_string(value);
    } else if constexpr (MayBeAbsent<T>) {
        if (value) Audit(*value, path, findings);
    } else if constexpr (Keyed<T>) {
        for (const auto& [key, item] : value) Audit(item, path, findings);
    } else if constexpr (std::ranges::range<T>) {
        for (const auto& item : value) Audit(item, path, findings);
    } else {
        FieldAccess::Walk<T>(
            value, [&](std::string_view name, const auto& member) { Audit(member, JsonPath{&path, name}, findings); });
    }
}
}

Findings ImpossibleNumbersOf(const PlayerData& save) {
    Findings findings;
    Audit(save, JsonPath{}, findings);
    return findings;
}
}
