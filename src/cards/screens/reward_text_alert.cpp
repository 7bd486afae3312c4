#include "reward_text_alert.h"

namespace Orvane {
COMPONENT(RewardTextAlert)

void RewardTextAlert::SetReward(const RewardDatas& rewardData) {
    for (size_t i = 0; i < cellReward.size(); ++i) {
        bool isUsed = i < rewardData.size();
        cellReward[i]->GetNode().SetActive(isUsed);
        if (isUsed) cellReward[i]->Init(rewardData[i], {.tween = true});
    }
}
}
