// The showcase of a reward of the two highest grades: for a moment it stands large above its dialog, in rays of light.
// It comes from the pool as "FXRewardSS" or "FXRewardSSS".
#pragma once
#include "engine/scene/prefab.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PartReward;

class FXRewardSS : public Component {
public:
    void Init(std::shared_ptr<RewardData> reward);  // shows it, and closes by itself
    void Close();

private:
    Ref<PartReward> _cell;
    FIELDS(_cell)
};
}
