#include "biweekly_pass_points.h"

namespace Orvane {

void Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType, int) {
    // TODO: while an event is open, add the points that its theme gives for this deed, times the multiple, to its pass.
}
}
