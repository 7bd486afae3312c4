#include "foreign_text.h"

namespace Orvane {

std::string Abridged(std::string_view text, int mostLetters) {
    std::string kept;
    int letters = 0;
    for (unsigned char byte : text) {
        bool beginsLetter = (byte & 0xC0) != 0x80;
        if (beginsLetter && ++letters > mostLetters) return kept + "...";

        kept += byte < ' ' ? ' ' : char(byte);
    }
    return kept;
}
}
