#include "fx_around_stun.h"

namespace Orvane {
COMPONENT(FXAroundStun)

void FXAroundStun::Init(Entity&) {
    // TODO: stun the enemies in the ring.
}
}
