// The offers' moments: which special packages the player's progress has earned, and which come a second time.
#pragma once
#include <optional>
#include <span>

#include "data/tables/shop_rows.h"

namespace Orvane::Offers {

// An offer of VIP points, which comes at one level and leads to another. Levels count from 1, as they are shown.
struct VipJump {
    SpecialPackageType type;
    int beforeVip, afterVip;
};

std::span<const VipJump> VipJumps();
std::optional<VipJump> VipJumpOf(SpecialPackageType type);

// All whose condition holds; the system passes over those that it knows. Whoever has no eye for them misses nothing:
// each stage asks again.
void EnrollDue();
}
