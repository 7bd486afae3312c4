#include "dialog_detail_equipment.h"

namespace Orvane {
COMPONENT(DialogDetailEquipment)

Navigation* DialogDetailEquipment::GetEquipmentSlot(int) const {
    // TODO: the marker of the first cell of the grid whose piece has this id.
    return nullptr;
}
}
