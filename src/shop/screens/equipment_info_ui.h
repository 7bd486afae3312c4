// A small popup that shows one piece of equipment.
#pragma once
#include "engine/ui/button.h"
#include "equipment/screens/slot_equipment_item.h"

namespace Orvane {

class EquipmentInfoUI : public Component {
public:
    void Open(SlotEquipmentItem::Piece item);
    void Close() { GetNode().SetActive(false); }
    void UpdateView() { slot->UpdateSlot(); }

protected:
    void OnCreated() override;

private:
    Ref<SlotEquipmentItem> slot;
    Ref<Button> closeButton;
    FIELDS(slot, closeButton)
};
}
