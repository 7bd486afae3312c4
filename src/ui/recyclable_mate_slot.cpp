#include "recyclable_mate_slot.h"

#include "mates/collection/screens/mate_slot.h"

namespace Orvane {
COMPONENT(RecyclableMateSlot)

void RecyclableMateSlot::SetSlot(std::shared_ptr<Mate> mate) { mateSlot->SetData(std::move(mate)); }

void RecyclableMateSlot::SetOnClickSlot(std::function<void(MateSlot&)> action) {
    mateSlot->onClickSlot = std::move(action);
}
}
