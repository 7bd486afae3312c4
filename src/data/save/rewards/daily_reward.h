// The daily login reward.
#pragma once
#include "engine/base/json.h"

namespace Orvane {

struct DailyReward {
    bool IsReward() const;  // today's is still to be had
    void UpdateLastReceivedTime();

    int _successionDays = 0;  // in a row
    int _rewardStep = 0;      // claimed so far
    NullableText _rewardEndTime;
    DateTime _rewardEndDateTime;  // of the last claim, both of them

private:
    DateTime LastClaim() const;

    FIELDS(_successionDays, _rewardStep, _rewardEndTime, _rewardEndDateTime)
};
}
