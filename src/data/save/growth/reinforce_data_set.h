// Training: five stats of the hero that gold raises. Rebirth takes their levels, but not those that were bought with
// stones.
#pragma once
#include <cstdint>
#include <string>

#include "data/save/currency_type.h"

namespace Orvane {

struct ReinforceData {
    uint64_t Value() const;  // what the hero gains
    // What the next level costs. Throws for a currency that does not buy it.
    uint64_t GetLevelUpCost(CurrencyType currencyType) const;
    uint64_t GetRebirthLevelUpCost(CurrencyType currencyType) const;

    std::string key;  // of the stat
    uint64_t obscuredLevel = 0;
    uint64_t rebirthLevel = 0;

    FIELDS(key, obscuredLevel, rebirthLevel)
};

struct ReinforceDataSet {
    ReinforceData& Get(std::string_view key);
    void Levelreset();  // at rebirth

    ReinforceData attack_damage{"attack_damage"}, ability_damage{"ability_damage"}, hp{"hp"};
    ReinforceData hp_recover_rate{"hp_recover_rate"}, defense{"defense"};

    FIELDS(attack_damage, ability_damage, hp, hp_recover_rate, defense)
};
}
