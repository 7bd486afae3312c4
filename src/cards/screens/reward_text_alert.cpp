/*
 * Passes the toast's rewards to its row of cells, with their tween on.
 */
#include "reward_text_alert.h"

namespace Orvane {
COMPONENT(RewardTextAlert)

void RewardTextAlert::SetReward(const RewardDatas& rewardData) {
    PartReward::ShowAll(cellReward, rewardData, {.tween = true});
}
}
