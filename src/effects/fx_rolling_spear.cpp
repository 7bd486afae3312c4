#include "fx_rolling_spear.h"

namespace Orvane {
COMPONENT(FXRollingSpear)

void FXRollingSpear::Init(Entity&, const HitInfo&) {
    // TODO: arm its area.
}
}
