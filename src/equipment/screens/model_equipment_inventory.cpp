#include "model_equipment_inventory.h"

#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(ModelEquipmentInventory)

namespace {
// Leaves room around a slot for its selection frame and its red dot, which the list would cut off.
struct BagCell : Component {
    Ref<SlotEquipmentItem> piece;
    FIELDS(piece)
};

COMPONENT(BagCell)

auto PlainOrder(const SlotEquipmentItem::Piece& piece) { return std::tuple(-piece->grade, -piece->level, piece->id); }
}

std::vector<ModelEquipmentInventory::Piece> ModelEquipmentInventory::Filtered() const {
    auto fits = [this](const Piece& piece) {
        return piece->equipType == SelectedEquipmentType &&
               (selectedEquipmentClass == eWeaponClass::None || piece->weaponClass == selectedEquipmentClass);
    };

    std::vector<Piece> found;
    auto& owned = PlayerDataController::Instance()->GetEquipmentInventory().itemList;
    std::ranges::copy_if(owned, std::back_inserter(found), fits);
    return found;
}

void ModelEquipmentInventory::InitModel() {
    items = Filtered();
    std::ranges::stable_sort(items, {}, PlainOrder);
    scrollRect->ScrollTo(0);
}

void ModelEquipmentInventory::Arrange(Worn worn) {
    auto player = PlayerDataController::Instance();
    items = Filtered();

    if (worn == Worn::LeftOut)
        std::erase_if(items, [&](const Piece& piece) { return player->IsEquippedItem(piece->uid); });
    else
        std::ranges::stable_partition(
            items, [&](const Piece& piece) { return player->IsEquippedItemInCurrentSlot(piece->uid); });
    std::ranges::stable_sort(items, {}, PlainOrder);
}

void ModelEquipmentInventory::ArrangeForSell(Worn worn) {
    Arrange(worn);

    auto& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    std::erase_if(items, [&](const Piece& piece) { return piece->IsMaxGrade() || !inventory.IsValid(piece->uid); });
}

void ModelEquipmentInventory::ProcessUpdate() {
    if (emptyInventoryText) emptyInventoryText->SetActive(items.empty());
    scrollRect->Show<BagCell>(items, [this](BagCell& cell, const Piece& piece) { Fill(*cell.piece, piece); });
}

void ModelEquipmentInventory::Fill(SlotEquipmentItem& slot, const Piece& piece) const {
    slot.SetPreviewPreset(TargetPresetId);
    slot.SetItem(piece);
    slot.SetSelected(piece == LastSelectedItem);
    slot.OnEventClickSlot = OnSlotClicked;
    if (OnUpdate) OnUpdate(slot);
}

void ModelEquipmentInventory::Reset() {
    items.clear();
    ProcessUpdate();
}

SlotEquipmentItem* ModelEquipmentInventory::Reveal(const Piece& piece) {
    auto found = std::ranges::find(items, piece);
    if (found == items.end()) return nullptr;

    int index = int(found - items.begin());
    scrollRect->Reveal(index);
    Node* cell = scrollRect->CellOf(index);
    return cell ? cell->Find<BagCell>()->piece.Get() : nullptr;
}
}
