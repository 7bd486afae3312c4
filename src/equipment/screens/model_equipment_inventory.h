// The grid of owned equipment: the pieces of one type and class, the best first. A screen sets the filter, has them
// arranged, and then drawn. Only the cells in sight exist, so a cell is never kept: its piece is.
#pragma once
#include "inventory_model.h"
#include "slot_equipment_item.h"

namespace Orvane {

class ModelEquipmentInventory : public InventoryModel {
public:
    using Piece = SlotEquipmentItem::Piece;
    enum class Worn { Listed, LeftOut };  // pieces that any preset holds

    void InitModel() override;  // in their plain order, and from the top
    void Arrange(Worn worn);
    void ArrangeForSell(Worn worn);  // without grade SSS
    void ProcessUpdate();
    void Reset();

    int InventorySize() const { return int(items.size()); }
    void SetTargetPresetId(int presetId) { TargetPresetId = presetId; }
    SlotEquipmentItem* Reveal(const Piece& piece);  // scrolls to its cell; null for one that is not listed

    EquipmentItem::eEquipType SelectedEquipmentType = EquipmentItem::eEquipType::Weapon;
    eWeaponClass selectedEquipmentClass = eWeaponClass::None;  // None: all
    int TargetPresetId = 0;                                    // whose pieces are marked; 0: those that are worn
    Piece LastSelectedItem;
    std::vector<Piece> items;

    std::function<void(SlotEquipmentItem&)> OnSlotClicked;
    std::function<void(SlotEquipmentItem&)> OnUpdate;  // a cell was filled, also by scrolling: for a screen's own marks

private:
    std::vector<Piece> Filtered() const;
    void Fill(SlotEquipmentItem& slot, const Piece& piece) const;

    Optional<Node> emptyInventoryText;
    FIELDS_OF(InventoryModel, emptyInventoryText)
};
}
