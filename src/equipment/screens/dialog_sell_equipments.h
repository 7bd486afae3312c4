// The bulk sale: the player picks pieces one by one or by their grade, and sells them with one press.
#pragma once
#include <set>

#include "model_equipment_inventory.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogSellEquipments : public DialogModel {
public:
    // What it lists. Its opener sets them first.
    EquipmentItem::eEquipType equipType = EquipmentItem::eEquipType::Weapon;
    eWeaponClass weaponClass = eWeaponClass::None;  // None: all

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    using Piece = SlotEquipmentItem::Piece;

    void OnLateFrame() override;
    void UpdateView();
    std::vector<Piece> PickedPieces() const;
    void ClearPicks();

    void OnSlotClicked(const SlotEquipmentItem& slot);
    void OnClickSelectGradeGroup(SlotEquipmentItem& selector);
    void OnClickSell();

    std::set<Piece> _picked;  // pieces, not cells: the battle drops new ones between them
    bool _isBagChanged = false;

    std::vector<Ref<SlotEquipmentItem>> gradeSelectSlots;  // from C to SS
    Ref<ModelEquipmentInventory> equipmentInventoryModel;
    Ref<Text> expectedRewardText, selectedCountText;
    Ref<Button> _sell;
    FIELDS_OF(DialogModel, gradeSelectSlots, equipmentInventoryModel, expectedRewardText, selectedCountText, _sell)
};
}
