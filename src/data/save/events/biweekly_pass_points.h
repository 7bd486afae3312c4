// Points for the pass of the biweekly event, which ordinary play earns while an event is open.
#pragma once
#include <vector>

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

struct PassPointSource {
    eBiweeklyEventPassPointRewardType type;
    int points;  // that come at once
};

namespace Utils {
bool IsBiweeklyEventStageConditionOpen();  // the player has come far enough to take part
void TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType rewardType, int multiple = 1);
std::vector<PassPointSource> GetBiweeklyPassPointSources();  // of the running event's theme
}
}
