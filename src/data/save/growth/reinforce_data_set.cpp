#include "reinforce_data_set.h"

#include <stdexcept>

#include "growth_costs.h"

namespace Orvane {
namespace {
constexpr int hpPerLevel = 10;
constexpr int abilityDamagePrice = 20;  // times that of the others

uint64_t StoneCost(uint64_t rebirthLevel) { return 2 * rebirthLevel + 2; }
}

uint64_t ReinforceData::Value() const {
    uint64_t levels = obscuredLevel + rebirthLevel;
    return key == "hp" ? levels * hpPerLevel : levels;
}

uint64_t ReinforceData::GetLevelUpCost(CurrencyType currencyType) const {
    if (key == "ability_damage") return abilityDamagePrice * Utils::GetNeedUpgradeGold(obscuredLevel);
    if (currencyType == CurrencyType::REINFORCE_STONE) return StoneCost(rebirthLevel);
    if (currencyType == CurrencyType::GOLD) return Utils::GetNeedUpgradeGold(obscuredLevel);
    throw std::invalid_argument("UNDEFINED CURRECY TYPE");
}

uint64_t ReinforceData::GetRebirthLevelUpCost(CurrencyType currencyType) const {
    if (currencyType == CurrencyType::REINFORCE_STONE) return StoneCost(rebirthLevel);
    if (currencyType == CurrencyType::GOLD) return 100 * obscuredLevel + 100;
    throw std::invalid_argument("UNDEFINED CURRECY TYPE");
}

ReinforceData& ReinforceDataSet::Get(std::string_view key) {
    for (auto* stat : {&attack_damage, &ability_damage, &hp, &hp_recover_rate, &defense})
        if (stat->key == key) return *stat;
    throw std::invalid_argument("Undefined Reinforce Data Key");
}

void ReinforceDataSet::Levelreset() {
    for (auto* stat : {&attack_damage, &ability_damage, &hp, &hp_recover_rate, &defense}) stat->obscuredLevel = 0;
}
}
