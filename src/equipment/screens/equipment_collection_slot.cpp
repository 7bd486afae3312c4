#include "equipment_collection_slot.h"

namespace Orvane {
COMPONENT(EquipmentCollectionSlot)

void EquipmentCollectionSlot::UpdateView(bool isCollected) {
    locker->SetActive(isCollected);
    _shadow->SetActive(!isCollected);
}
}
