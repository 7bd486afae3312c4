// The player's VIP level, and the points on the way to the next one.
#pragma once
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct VipInfo {
    int _obscuredVip = 0;
    int _obscuredPoint = 0;
    int _accumulatedPoint = 0;       // ever earned
    std::vector<int> _rewardedList;  // claimed

    FIELDS(_obscuredVip, _obscuredPoint, _accumulatedPoint, _rewardedList)
};
}
