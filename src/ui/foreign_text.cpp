#include "foreign_text.h"

namespace Orvane {
namespace {
// Japanese and Chinese letters and marks: where a line ends behind one of them, no space is missing.
bool StandsWithoutSpace(unsigned char firstByte) {
    return (firstByte >= 0xE3 && firstByte <= 0xE9) || firstByte == 0xEF;
}
}

std::string Abridged(std::string_view text, int mostLetters) {
    std::string kept;
    int letters = 0;
    unsigned char before = ' ';
    for (unsigned char byte : text) {
        bool beginsLetter = (byte & 0xC0) != 0x80;
        if (byte < ' ' && StandsWithoutSpace(before)) continue;
        if (beginsLetter && ++letters > mostLetters) return kept + "...";

        kept += byte < ' ' ? ' ' : char(byte);
        if (beginsLetter) before = byte;
    }
    return kept;
}
}
