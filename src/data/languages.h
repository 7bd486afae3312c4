#pragma once

namespace Orvane {

// A language's number in the settings is that of the system's own list. Texts have nine columns.
enum class TextColumn { en, kr, de, es, pt, ru, cn_s, cn_t, jp };

constexpr TextColumn TextColumnOf(int language) {
    switch (language) {
        case 6:  // Chinese of no particular script
        case 40:
            return TextColumn::cn_s;
        case 41:
            return TextColumn::cn_t;
        case 15:
            return TextColumn::de;
        case 22:
            return TextColumn::jp;
        case 23:
            return TextColumn::kr;
        case 28:
            return TextColumn::pt;
        case 30:
            return TextColumn::ru;
        case 34:
            return TextColumn::es;
        default:
            return TextColumn::en;
    }
}
}
