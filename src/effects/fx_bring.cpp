#include "fx_bring.h"

namespace Orvane {
COMPONENT(FXBring)

void FXBring::Init(Entity&) {
    // TODO: pull the enemies in the ring to its middle.
}
}
