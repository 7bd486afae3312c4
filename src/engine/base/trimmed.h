// A text without the blanks at its ends, which nobody sees: those of a keyboard, the wide one that East Asian input
// methods type, and what comes along when a text is copied from a web page.
#pragma once
#include <string>
#include <string_view>

namespace Orvane::inline Engine {

inline std::string Trimmed(std::string_view text) {
    constexpr std::string_view blanks[] = {" ", "\t", "\r", "\n", "\u3000", "\u00A0", "\u200B"};
    for (size_t before = text.npos; text.size() < before;) {
        before = text.size();
        for (std::string_view blank : blanks) {
            if (text.starts_with(blank)) text.remove_prefix(blank.size());
            if (text.ends_with(blank)) text.remove_suffix(blank.size());
        }
    }
    return std::string(text);
}
}
