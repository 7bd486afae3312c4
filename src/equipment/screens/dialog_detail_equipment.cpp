#include "dialog_detail_equipment.h"

#include <fmt/core.h>

namespace Orvane {
COMPONENT(DialogDetailEquipment)

void DialogDetailEquipment::OnCreated() {
    Hear(_detail->onPage, [this] { ShowTitle(); });
}

void DialogDetailEquipment::OnOpened() { ShowTitle(); }

void DialogDetailEquipment::ShowTitle() { _title->SetKey(fmt::format("eq_type_{}", _detail->pagination->Current)); }

// Closed, it still lists the page that it showed last.
Navigation* DialogDetailEquipment::GetEquipmentSlot(int equipmentId) const {
    return IsOpened() ? _detail->GetEquipmentSlot(equipmentId) : nullptr;
}
}
