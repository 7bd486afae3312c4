// Themed texts: the biweekly event names a text once, and has it in each of its looks.
#pragma once
#include <string>
#include <string_view>

namespace Orvane {

class ThemeLocalizer {
public:
    static std::string GetThemeKey(std::string_view keyId);  // the text's key in the present theme; empty: it has none
};
}
