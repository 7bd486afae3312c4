// The showcase of a reward of the two highest grades: for a moment it stands large above its dialog, in rays of light.
// It comes from the pool as "FXRewardSS" or "FXRewardSSS".
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/touches.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PartReward;

class FXRewardSS : public Component, public Touchable {
public:
    void Init(const RewardData& reward);  // shows it, and closes by itself or at a touch
    void Close();

private:
    bool Clicks() const override { return true; }
    void OnClick() override { Close(); }

    Ref<PartReward> _cell;
    FIELDS(_cell)
};
}
