// The popup that shows a series of equipment as it is when it is found: for the collection, and for offers.
#pragma once
#include "slot_equipment_item.h"
#include "ui_stat_set.h"

namespace Orvane {

struct EquipmentSpecData;

class DetailEquipment : public Component {
public:
    static constexpr int OfferedGrade = 5;

    void Init(int eqId);  // a row of the table
    void Init(const EquipmentSpecData& spec, int grade = OfferedGrade);
    void Close() { GetNode().SetActive(false); }

private:
    Ref<Text> _txtName;
    Ref<SlotEquipmentItem> itemSlot;
    Ref<UIStatSet> _equipmentUIStatSet;
    FIELDS(_txtName, itemSlot, _equipmentUIStatSet)
};
}
