/*
 * Holds the one set of switches, made on first use, and asks the file store for the language at
 * each call.
 */
#include "user_configuration.h"

#include "engine/stores/data_folder.h"
#include "machines_language.h"

namespace Orvane {

UserConfiguration& UserConfiguration::Instance() {
    static UserConfiguration configuration;
    return configuration;
}

SystemLanguage UserConfiguration::Language() {
    auto chosen = SystemLanguage(FileStore().GetInt("lang"));
    return chosen == SystemLanguage::None ? MachinesLanguage() : chosen;
}
}
