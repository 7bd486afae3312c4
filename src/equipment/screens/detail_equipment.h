// The popup that shows a series of equipment as it is when it is found: for the collection, and for offers.
#pragma once
#include "slot_equipment_item.h"
#include "ui_stat_set.h"

namespace Orvane {

struct EquipmentSpecData;

class DetailEquipment : public Component {
public:
    void Init(int eqId);  // a row of the table, in its own grade
    void Init(const EquipmentSpecData& spec, int grade);
    void Close() { GetNode().SetActive(false); }

private:
    Ref<Text> _txtName;
    Ref<SlotEquipmentItem> itemSlot;
    Ref<UIStatSet> _equipmentUIStatSet;
    FIELDS(_txtName, itemSlot, _equipmentUIStatSet)
};
}
