// The biweekly event's daily gifts: today's is free, a missed one costs an advertisement.
#pragma once
#include "data/tables/event_rows.h"
#include "rewards/reward_data.h"

namespace Orvane::EventDailyRules {

enum class DayState { Ahead, Today, Missed, Claimed };

DayState StateOf(int step);
bool HasGift();  // that the player can take now

// Pays the prize that was shown for that day, with the day's currency and pass points. A day pays once.
void GetReward(const BiweeklyEventDailyRewardSpecData& day, const RewardData& prize);
}
