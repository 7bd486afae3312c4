// What the shop's two mileage gauges pay when they are full: a mate or a piece of grade S or SS, the first time SS.
#pragma once
#include "rewards/reward_data.h"

namespace Orvane::MileageRewards {

int MateTarget();
int EquipmentTarget();

// Each takes the target off its counter, pays, saves, and gives what was paid.
RewardData ClaimMate();
RewardData ClaimEquipment();
}
