// The languages of the game: the numbers under which settings know them, their codes, and their columns of the texts.
#pragma once
#include <algorithm>
#include <string_view>

namespace Orvane {

enum class SystemLanguage {
    None,
    Chinese = 6,  // of no particular script
    English = 10,
    German = 15,
    Japanese = 22,
    Korean = 23,
    Portuguese = 28,
    Russian = 30,
    Spanish = 34,
    ChineseSimplified = 40,
    ChineseTraditional = 41
};
enum class TextColumn { en, kr, de, es, pt, ru, cn_s, cn_t, jp };

struct KnownLanguage {
    SystemLanguage language;
    std::string_view code;
    TextColumn column;
};
inline constexpr KnownLanguage knownLanguages[] = {
    {SystemLanguage::English, "en", TextColumn::en},
    {SystemLanguage::Korean, "ko", TextColumn::kr},
    {SystemLanguage::ChineseTraditional, "zh-TW", TextColumn::cn_t},
    {SystemLanguage::ChineseSimplified, "zh-CN", TextColumn::cn_s},
    {SystemLanguage::Chinese, "zh-CN", TextColumn::cn_s},
    {SystemLanguage::Russian, "ru", TextColumn::ru},
    {SystemLanguage::German, "de", TextColumn::de},
    {SystemLanguage::Japanese, "ja", TextColumn::jp},
    {SystemLanguage::Spanish, "es", TextColumn::es},
    {SystemLanguage::Portuguese, "pt-BR", TextColumn::pt},
};
// English for every other one.
constexpr const KnownLanguage& Known(SystemLanguage language) {
    auto found = std::ranges::find(knownLanguages, language, &KnownLanguage::language);
    return found == std::end(knownLanguages) ? knownLanguages[0] : *found;
}

namespace Utils {
constexpr std::string_view GetLangCodeString(SystemLanguage language) { return Known(language).code; }
}
}
