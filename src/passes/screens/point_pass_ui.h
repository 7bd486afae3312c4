// The HUD's gauge of the event pass. Its grades are the steps, counted from 1, and then the chests that are full.
#pragma once
#include "data/save/events/biweekly_pass_points.h"
#include "pass_gauge.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class PointPassUI : public PassGauge {
public:
    void UpdateLastPointAndGrade(eBiweeklyEventPassPointRewardType pointRewardType, int multiple);

private:
    int CurrentGrade() const override;
    int CurrentPoint() const override;
    int Need(int grade) const override;
    void ShowGrade(int grade) override;
    void OnGain(const Gain& gain) override;

    Ref<PartReward> _pointIcon, _chestIcon;  // they follow the event's theme
    FIELDS_OF(PassGauge, _pointIcon, _chestIcon)
};
}
