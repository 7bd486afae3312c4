// The player's VIP level, and the points on the way to the next one.
#pragma once
#include <vector>

#include "engine/base/fields.h"
#include "engine/time/task.h"

namespace Orvane {

struct VipInfo {
    Task<> AddPoint(int point);
    Task<> ProcessLevelUp();  // as many levels as the points give
    bool IsVipMaxLevel() const;
    void InitAccumulated();  // of saves from before it was counted

    int _obscuredVip = 0;
    int _obscuredPoint = 0;
    int _accumulatedPoint = 0;       // ever earned
    std::vector<int> _rewardedList;  // claimed

    FIELDS(_obscuredVip, _obscuredPoint, _accumulatedPoint, _rewardedList)
};
}
