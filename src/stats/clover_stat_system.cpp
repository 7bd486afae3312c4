#include "clover_stat_system.h"

#include <algorithm>
#include <ranges>

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "role_stat_system.h"

namespace Orvane {
namespace {
Clover& Clovers() { return PlayerDataController::Instance()->GetPlayerData().clover; }
}

void CloverStatSystem::UpdateValue() {
    value = {};
    for (int slot = 0; slot <= speedClover; ++slot) {
        auto* row = SpecDataController::Instance()->GetCloverSpecData(slot, Clovers().GetLevel(slot));
        if (row && Utils::IsCloverActive(slot)) value.SetValueByKey(row->stat_key, row->stat_value);
    }
    StatSystem::UpdateValue();
}

bool Utils::IsCloverActive(int slot) {
    if (HeroStat().ad_remove != 0) return true;
    if (slot == speedClover) return std::ranges::all_of(std::views::iota(0, speedClover), IsCloverActive);
    return Clovers().GetBuffEndTimeSeconds(slot) > 0;
}

void Utils::CloverAddExp(int exp) {
    for (int slot = 0; slot <= speedClover; ++slot)
        if (IsCloverActive(slot)) Clovers().AddExp(slot, exp);
}

bool Utils::CloverLevelUpCheck(int slotIdx) {
    auto* reached = SpecDataController::Instance()->GetExpToCloverSpecData(slotIdx, Clovers().GetExp(slotIdx));
    return reached && Clovers().GetLevel(slotIdx) < reached->lv;
}

float Utils::GetTimeScaleGameSpeed() {
    const auto& speeds = SpecDataController::Instance()->GameSpeedList();
    int chosen =
        std::min(PlayerDataController::Instance()->GetPlayerData().gameSpeedIdx, static_cast<int>(speeds.size()));
    return chosen > 0 && IsCloverActive(speedClover) ? speeds[chosen - 1] : 1;
}
}
