/*
 * Words are stored in capitals, and Filter searches a capitalised copy of the text while the stars
 * go into the original, so what isn't masked keeps its case. Upper changes characters one for one,
 * which keeps positions in both copies equal.
 */
#include "slang_filter.h"

#include <algorithm>
#include <codecvt>
#include <locale>

namespace Orvane {
namespace {
using Converter = std::wstring_convert<std::codecvt_utf8<wchar_t>>;

std::wstring Upper(std::wstring text) {
    static const std::locale anyLanguage("C.UTF-8");
    std::use_facet<std::ctype<wchar_t>>(anyLanguage).toupper(text.data(), text.data() + text.size());
    return text;
}
}

void SlangFilter::AddSlang(const std::string& word) {
    if (word.empty()) return;
    auto added = _words.insert(Upper(Converter().from_bytes(word))).first;
    _longest = std::max(_longest, added->size());
}

size_t SlangFilter::Match(std::wstring_view text) const {
    // Tries short lengths first: with "ab" and "abc" listed, "abcd" becomes "**cd".
    for (size_t length = 1; length <= std::min(_longest, text.size()); ++length)
        if (_words.contains(text.substr(0, length))) return length;
    return 0;
}

std::string SlangFilter::Filter(const std::string& text) const {
    std::wstring shown = Converter().from_bytes(text), upper = Upper(shown);
    for (size_t at = 0; at < upper.size();) {
        size_t found = Match(std::wstring_view(upper).substr(at));
        std::fill_n(shown.begin() + at, found, L'*');
        // Without a match found is 0, and the loop still has to move on.
        at += std::max<size_t>(found, 1);
    }
    return Converter().to_bytes(shown);
}
}
