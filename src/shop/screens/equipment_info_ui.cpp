/*
 * Shows one piece of equipment; Open fills the slot before the popup is switched on.
 */
#include "equipment_info_ui.h"

namespace Orvane {
COMPONENT(EquipmentInfoUI)

void EquipmentInfoUI::OnCreated() {
    closeButton->OnClick([this] { Close(); });
}

void EquipmentInfoUI::Open(SlotEquipmentItem::Piece item) {
    slot->SetItem(std::move(item));
    GetNode().SetActive(true);
}
}
