// Rewards as the tables of the season pass and the VIP levels write them: a word and a number.
#pragma once
#include <optional>

#include "rewards/reward_data.h"

namespace Orvane {

struct TableReward {
    std::string word;
    int number = 0;
};
}

namespace Orvane::Utils {

// None where the two name no reward or a row that the tables lack. The number is a count, but for a
// costume its id, and for equipment a row's id or 1000 times the grade of a random piece.
std::optional<RewardData> GetRewardData(std::string_view rewardType, int cnt);
}
