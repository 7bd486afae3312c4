#include "fx_rolling_slash.h"

namespace Orvane {
COMPONENT(FXRollingSlash)

void FXRollingSlash::Init(Entity&, const HitInfo&, bool) {
    // TODO: arm its area.
}
}
