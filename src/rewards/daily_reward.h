// The rewards for coming back every day.
#pragma once
#include "engine/base/json.h"

namespace Orvane {

struct DailyReward {
    int _successionDays = 0;  // in a row
    int _rewardStep = 0;      // claimed so far
    NullableText _rewardEndTime;
    DateTime _rewardEndDateTime;  // of the last claim, as above

    FIELDS(_successionDays, _rewardStep, _rewardEndTime, _rewardEndDateTime)
};
}
