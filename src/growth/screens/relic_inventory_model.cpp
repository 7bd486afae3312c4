/*
 * Shows an inventory in a fixed set of slots, and on a click remembers the slot's relic before
 * passing the slot on through an event.
 */
#include "relic_inventory_model.h"

namespace Orvane {
COMPONENT(RelicInventoryModel)

void RelicInventoryModel::OnCreated() {
    for (const auto& slot : relicItemSlots) Hear(slot->onClick, [this, slot] { OnClickSlot(*slot); });
}

void RelicInventoryModel::OnClickSlot(RelicItemSlot& slot) {
    LastSelectedItem = slot.Item;
    OnEventClickSlot.Raise(slot);
}

void RelicInventoryModel::UpdateView(const RelicInventory& inventory) {
    // Sorting a copy leaves the inventory's own order alone; the stable sort keeps that order
    // among equal grades.
    auto relics = inventory.itemList;
    std::ranges::stable_sort(relics, std::greater{}, &RelicItem::grade);
    emptyInventoryText->SetActive(relics.empty());

    for (size_t place = 0; place < relicItemSlots.size(); ++place) {
        RelicItemSlot& slot = *relicItemSlots[place];
        // Slots past the last relic are emptied and hidden, and relics past the last slot are not
        // shown.
        slot.SetItem(place < relics.size() ? relics[place] : nullptr);
        slot.GetNode().SetActive(slot.Item != nullptr);
        slot.SetSelected(slot.Item && slot.Item == LastSelectedItem);
        // Comes after SetItem, which switches the worn mark off.
        slot.UpdateSlot(inventory);
    }
}
}
