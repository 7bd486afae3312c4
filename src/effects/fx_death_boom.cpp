#include "fx_death_boom.h"

namespace Orvane {
COMPONENT(FXDeathBoom)

void FXDeathBoom::Init(Entity&, const HitInfo&) {
    // TODO: strike all around the dead unit.
}
}
