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

// All whose condition holds; the system lets one at a time begin, and each once. Whoever has no eye for them, or no
// money yet, misses nothing: each stage asks again.
void EnrollDue();
}
