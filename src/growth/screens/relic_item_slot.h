// The cell of a relic that lies in a RelicInventory.
#pragma once
#include "equipment/screens/game_item_slot.h"
#include "equipment/screens/slot_graded_item.h"
#include "growth/relic_inventory.h"

namespace Orvane {

class RelicItemSlot : public GameItemSlot<RelicItem> {
public:
    void SetItem(std::shared_ptr<RelicItem> item) override;  // or none
    void UpdateSlot(const RelicInventory& inventory);        // the worn mark
    // Read from the graded widget and not from Item, so it needs no relic in the slot.
    int Grade() const { return gradedItemSlot->Grade; }
    // A locked slot holds no relic either, but does not count as empty.
    bool IsEmpty() const { return !Item && !Locked(); }

    void SetSelected(bool value) { outline->SetActive(value); }
    bool IsSelected() const { return outline->IsSwitchedOn(); }
    void SetLocked();
    // There is no separate flag: the blocker node holds the state, so whatever switches that node
    // changes the answer.
    bool Locked() const { return blocker->IsSwitchedOn(); }

protected:
    void OnCreated() override;

private:
    void Wobble();

    // Kept so that the next click can stop it.
    Tween _wobble;

    // The second flag matters only while the first is on, because UpdateSlot returns early without
    // it.
    bool showEquippedIcon = true, showBlockerOnEquipped = false;
    std::string emptySlotSprite;
    Ref<SlotGradedItem> gradedItemSlot;
    Ref<Image> itemIcon;
    Ref<Node> outline, blocker, equippedIcon, lockIcon;
    FIELDS_OF(Button, showEquippedIcon, showBlockerOnEquipped, emptySlotSprite, gradedItemSlot, itemIcon, outline,
              blocker, equippedIcon, lockIcon)
};
}
