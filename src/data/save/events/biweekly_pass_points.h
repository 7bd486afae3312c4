// Points for the pass of the biweekly event, which ordinary play earns while an event is open.
#pragma once

namespace Orvane {

enum class eBiweeklyEventPassPointRewardType {
    None,
    WaveBossClear,
    DailyReward,
    EquipmentSummon,
    EquipmentUpgrade,
    MateCageOpen,
    MateUpgrade
};

namespace Utils {
bool IsBiweeklyEventStageConditionOpen();  // the player has come far enough to take part
void TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType rewardType, int multiple = 1);
}
}
