#include <algorithm>

#include "data/save/player_data_controller.h"
#include "reinforce_data_set.h"

namespace Orvane {

bool PlayerDataController::TryLevelUpReinforceData(const std::string& key, CurrencyType currencyType) {
    auto& stat = GetReinforceDataSet().Get(key);
    if (!SubCurrency(currencyType, stat.GetLevelUpCost(currencyType), "reinforce_" + key)) return false;
    ++stat.obscuredLevel;
    return true;
}

bool PlayerDataController::TryRebirthLevelUpReinforceData(const std::string& key, CurrencyType currencyType) {
    if (key != "attack_damage" && key != "hp" && key != "hp_recover_rate")
        throw std::invalid_argument("Undefined Reinforce Data Key");
    auto& stat = GetReinforceDataSet().Get(key);
    if (!SubCurrency(currencyType, stat.GetRebirthLevelUpCost(currencyType), "reinforce_" + key)) return false;
    ++stat.rebirthLevel;
    AppendSave();
    return true;
}
}
