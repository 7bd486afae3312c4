#include "foreign_text.h"

#include "engine/drawing/glyphs.h"

namespace Orvane {
namespace {
// Japanese and Chinese letters and marks: where a line ends behind one of them, no space is missing.
bool StandsWithoutSpace(char32_t letter) {
    return (letter >= 0x3000 && letter < 0xA000) || (letter >= 0xF900 && letter <= 0xFFEF);
}
}

std::string Abridged(std::string_view text, int mostLetters) {
    constexpr std::u32string_view marks = U" ,.:;!?–、。，：；！？";
    std::string kept;
    int letters = 0;
    size_t end = 0, endOfWord = 0;  // without the marks behind them
    char32_t before = ' ';
    for (size_t at = 0; at < text.size();) {
        size_t start = at;
        char32_t letter = NextLetter(text, at);
        if (letter < ' ' && StandsWithoutSpace(before)) continue;
        bool isBetweenWords = letter <= ' ' || StandsWithoutSpace(letter) || StandsWithoutSpace(before);
        bool isAfterNumber = end > 0 && std::isdigit(static_cast<unsigned char>(kept[end - 1]));
        if (isBetweenWords && !isAfterNumber) endOfWord = end;
        // A word that is half the text is divided.
        if (++letters > mostLetters) return kept.substr(0, endOfWord > end / 2 ? endOfWord : end) + "...";

        kept += letter < ' ' ? " " : text.substr(start, at - start);
        if (marks.find(letter) == marks.npos) end = kept.size();
        before = letter;
    }
    return kept;
}
}
