#include "navigation.h"

namespace Orvane {
TRAIT(Navigation)

void HelperNavigation::Init(Node&) {
    // TODO: enter the markers below the screen in the guide pointer's list.
}
}
