#include "clover_stat_system.h"

#include <algorithm>

#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "role_stat_system.h"

namespace Orvane {
namespace {
using enum CloverSlot;

constexpr CloverSlot timedSlots[] = {Attack, Hp, Gold, CriticalPower};
constexpr CloverSlot allSlots[] = {Attack, Hp, Gold, CriticalPower, GameSpeed};

Clover& Clovers() { return PlayerDataController::Instance()->GetPlayerData().clover; }
}

void CloverStatSystem::UpdateValue() {
    value = {};
    for (CloverSlot slot : allSlots) {
        auto* row = SpecDataController::Instance()->GetCloverSpecData(slot, Clovers().GetLevel(slot));
        if (row && Utils::IsCloverActive(slot)) value.SetValueByKey(row->stat_key, row->stat_value);
    }
    StatSystem::UpdateValue();
}

bool Utils::IsCloverActive(CloverSlot slot) {
    if (HeroStat().ad_remove != 0) return true;
    if (slot == GameSpeed) return std::ranges::all_of(timedSlots, IsCloverActive);
    return Clovers().GetBuffEndTimeSeconds(slot) > 0;
}

void Utils::CloverAddExp(int exp) {
    for (CloverSlot slot : allSlots)
        if (IsCloverActive(slot)) Clovers().AddExp(slot, exp);
}

bool Utils::CloverLevelUpCheck(CloverSlot slotIdx) {
    auto* reached = SpecDataController::Instance()->GetExpToCloverSpecData(slotIdx, Clovers().GetExp(slotIdx));
    return reached && Clovers().GetLevel(slotIdx) < reached->lv;
}

float Utils::GetTimeScaleGameSpeed() {
    const auto& speeds = SpecDataController::Instance()->GameSpeedList();
    int chosen =
        std::min(PlayerDataController::Instance()->GetPlayerData().gameSpeedIdx, static_cast<int>(speeds.size()));
    return chosen > 0 && IsCloverActive(GameSpeed) ? speeds[chosen - 1] : 1;
}
}
