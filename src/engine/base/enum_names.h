// The names of an enumeration's values, for the places where a name is also an address, a key or a report's word.
//   NameOf(eStatType::hp_per) == "hp_per"        ValueOf<DialogType>("DialogShop") == DialogType::DialogShop
// Works for values from -1 to 127 of an `enum class`; a value without a name has the empty one.
#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace Orvane::inline Engine {

template <class Enum, Enum value> consteval std::string_view SpelledName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [Enum = eStatType, value = eStatType::hp_per]"
    text = text.substr(text.rfind(" = ") + 3);
    text.remove_suffix(1);
    size_t colons = text.rfind("::");  // a number without a name is spelled as a cast: (eStatType)99
    return colons == text.npos || text.front() == '(' ? std::string_view() : text.substr(colons + 2);
}
template <class Enum> inline constexpr auto enumNames = []<int... number>(std::integer_sequence<int, number...>) {
    return std::array{SpelledName<Enum, static_cast<Enum>(number - 1)>()...};
}(std::make_integer_sequence<int, 129>());

template <class Enum> constexpr std::string_view NameOf(Enum value) {
    auto at = static_cast<unsigned>(static_cast<int>(value) + 1);
    return at < enumNames<Enum>.size() ? enumNames<Enum>[at] : std::string_view();
}
template <class Enum> constexpr std::optional<Enum> ValueOf(std::string_view name) {
    for (size_t at = 0; at < enumNames<Enum>.size(); ++at)
        if (!name.empty() && enumNames<Enum>[at] == name) return static_cast<Enum>(int(at) - 1);
    return std::nullopt;
}
}
