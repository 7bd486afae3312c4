#include "mate_slot.h"

namespace Orvane {
COMPONENT(MateSlot)

void MateSlot::SetData(std::shared_ptr<Mate>) {
    // TODO: bind the mate and the place in which it is worn, and draw them.
}
}
