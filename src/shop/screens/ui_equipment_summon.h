// The mileage gauge of the shop's equipment draws. Its popup parades samples of what there is.
#pragma once
#include "equipment/screens/slot_equipment_item.h"
#include "milage_ui.h"

namespace Orvane {

class UIEquipmentSummon : public MilageUI {
protected:
    int Current() const override;
    int Target() const override;
    std::string AlertOnRewardable() const override { return "ui_milage_equipment_summon_enabled"; }
    Event<>& OnUpdateMilage() const override;
    void ProcessReward() override;

    void OnEnabled() override;

private:
    Routine ChangeEquipmentSlots();
    void InitDummies();
    void ShowNext();

    std::vector<std::shared_ptr<EquipmentItem>> dummyEquipmentItems;
    size_t seqId = 0;

    Ref<Text> descText;
    std::vector<Ref<SlotEquipmentItem>> slots;
    FIELDS_OF(MilageUI, descText, slots)
};
}
