#include "machines_language.h"

#include <cstdlib>

namespace Orvane {

// "ko_KR.UTF-8" is Korean, "zh_TW" the Chinese of that country.
SystemLanguage MachinesLanguage() {
    std::string_view locale;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && locale.empty()) locale = value;
    if (locale.starts_with("zh_TW") || locale.starts_with("zh_HK")) return SystemLanguage::ChineseTraditional;
    for (const auto& known : knownLanguages)
        if (locale.starts_with(known.code.substr(0, 2)) && known.language != SystemLanguage::ChineseTraditional)
            return known.language;
    return SystemLanguage::English;
}
}
