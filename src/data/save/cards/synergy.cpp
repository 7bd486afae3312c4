/*
 * Turns the text key of a synergy into its number, such as "bow" into 2.
 */
#include "synergy.h"

#include "engine/base/enum_names.h"

namespace Orvane {

int Synergy::GetSynergyId(std::string_view key) {
    auto synergy = ValueOf<eSynergy>(key);
    return synergy ? static_cast<int>(*synergy) : -1;
}
}
