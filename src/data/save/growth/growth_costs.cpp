#include "growth_costs.h"

#include <algorithm>

#include "data/save/player_data_controller.h"
#include "elite_data_set.h"
#include "engine/base/numbers.h"
#include "mastery_node.h"
#include "relic_effect.h"
#include "relics_data_set.h"
#include "stats/role_stat_system.h"

namespace Orvane {

int Utils::GetWeaponNeedExp(int level, eWeaponClass weaponClass) {
    static constexpr int firstLevels[][4] = {
        {130, 300, 600, 1200}, {30, 70, 200, 1000}, {20, 60, 150, 1000}, {20, 60, 150, 1000}};
    bool isFirst = level >= 1 && level <= 4;
    bool isClass = weaponClass > eWeaponClass::None && weaponClass < eWeaponClass::End;
    return isFirst && isClass ? firstLevels[static_cast<int>(weaponClass) - 1][level - 1] : level * 1000;
}

uint64_t Utils::GetNeedUpgradeGold(uint64_t level) {
    auto player = PlayerDataController::Instance();
    double part = 1 - 0.01 * player->GetRelicsDataSet().GetRelicStatData(RelicEffect::TrainingDiscountPer) -
                  0.01 * player->GetEliteDataSet().GetValue(MasteryNode::TrainingDiscountPer);
    return ToWhole<uint64_t>(static_cast<double>(50 * level + 50) * part);
}

uint64_t Utils::GetAbilityLevelUpCost(int level) {
    auto player = PlayerDataController::Instance();
    float part = 1 - player->GetRelicsDataSet().GetRelicStatData(RelicEffect::AbilityDiscountPer) * 0.01f -
                 HeroStat().ability_level_price_per * 0.01f;
    int full = level * 3 + level / 5 * 30 + level / 11 * 60;
    return ToWhole<uint64_t>(std::max(part, 0.1f) * static_cast<float>(full));
}

uint64_t Utils::GetEquipmentLevelUpCost(int level) {
    constexpr int firstSteepLevel = 50;
    auto from = static_cast<uint64_t>(level);
    return level < firstSteepLevel ? 5 * from + 10 * (from / 5) : 20 * from + 40 * (from / 10);
}

int Utils::GetRelicCnt() { return int(PlayerDataController::Instance()->GetRelicsDataSet().relicDatas.size()); }

// The price climbs in four stretches, and falls back at the start of each.
int Utils::GetNeedRelicCreateCnt(int haveCnt) {
    int step = haveCnt < 5 ? haveCnt + 2 : haveCnt < 12 ? haveCnt : haveCnt < 22 ? haveCnt - 3 : haveCnt - 10;
    return step * (step - 1) / 5 + 7;
}
}
