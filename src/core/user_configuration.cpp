#include "user_configuration.h"

#include <cstdlib>

#include "engine/stores/data_folder.h"

namespace Orvane {
namespace {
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

UserConfiguration& UserConfiguration::Instance() {
    static UserConfiguration configuration;
    return configuration;
}

SystemLanguage UserConfiguration::Language() {
    auto chosen = SystemLanguage(FileStore().GetInt("lang"));
    return chosen == SystemLanguage::None ? MachinesLanguage() : chosen;
}
}
