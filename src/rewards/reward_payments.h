// The reward funnel: the one way of a reward into the save.
#pragma once
#include "reward_data.h"

namespace Orvane::Utils {

// Gives what was paid, for the dialog. What it draws for the reward is also written into `rewardData`.
RewardDatas RewardPayments(RewardData& rewardData, const std::string& shop_key, const std::string& category);
}
