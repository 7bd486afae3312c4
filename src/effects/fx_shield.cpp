#include "fx_shield.h"

namespace Orvane {
COMPONENT(FXShield)

void FXShield::Init(int) {
    // TODO: show that look and hide the others.
}
}
