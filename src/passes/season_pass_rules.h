// The season pass's rules: which of its rewards wait, their claim, the change of month. Steps count from 0.
#pragma once
#include <optional>

#include "claim_state.h"
#include "rewards/reward_data.h"

namespace Orvane {

enum class PassRow { Free, Paid };

namespace SeasonPassRules {

bool IsBought();
ClaimState GetCellState(int step, PassRow row);
std::optional<RewardData> RewardOf(int step, PassRow row);  // none: the table names nothing that exists
RewardDatas Summary();                                      // what both rows still hold, the most precious first

void Claim(int step, PassRow row);  // pays and shows it, if it is claimable
void CheckNoti();
void SeasonEndCheck();  // in a new month a new season begins; what a bought pass still holds comes by mail

// The points that a step is shown to take. From the last one on the gauges speak of the chest.
bool IsChestStep(int step);
int ShownNeed(int step);
}
}
