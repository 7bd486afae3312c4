// The grid of a RelicInventory, the highest grade first.
#pragma once
#include "relic_item_slot.h"

namespace Orvane {

class RelicInventoryModel : public Component {
public:
    // Call it again after a click to move the outline, since the click handler itself redraws
    // nothing.
    void UpdateView(const RelicInventory& inventory);

    // Null until the first click. Compared by pointer, so another object with the same id is not
    // outlined.
    std::shared_ptr<RelicItem> LastSelectedItem;
    Event<RelicItemSlot&> OnEventClickSlot;

protected:
    void OnCreated() override;

private:
    void OnClickSlot(RelicItemSlot& slot);

    std::vector<Ref<RelicItemSlot>> relicItemSlots;
    Ref<Node> emptyInventoryText;
    FIELDS(relicItemSlots, emptyInventoryText)
};
}
