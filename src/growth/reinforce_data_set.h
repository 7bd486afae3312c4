// Five stats of the hero that gold raises. Rebirth takes their levels, but not those that were bought with stones.
#pragma once
#include <cstdint>
#include <string>

#include "engine/base/fields.h"

namespace Orvane {

struct ReinforceData {
    std::string key;  // of the stat
    uint64_t obscuredLevel = 0;
    uint64_t rebirthLevel = 0;

    FIELDS(key, obscuredLevel, rebirthLevel)
};

struct ReinforceDataSet {
    ReinforceData attack_damage{"attack_damage"}, ability_damage{"ability_damage"}, hp{"hp"};
    ReinforceData hp_recover_rate{"hp_recover_rate"}, defense{"defense"};

    FIELDS(attack_damage, ability_damage, hp, hp_recover_rate, defense)
};
}
