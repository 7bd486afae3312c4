// The reward toast: a toast with a row of reward cells, for the card tickets of a stage.
#pragma once
#include "rewards/screens/part_reward.h"
#include "ui/text_alert.h"

namespace Orvane {

class RewardTextAlert : public TextAlert {
public:
    void SetReward(const RewardDatas& rewardData);

private:
    std::vector<Ref<PartReward>> cellReward;
    FIELDS_OF(TextAlert, cellReward)
};
}
