/*
 * Draws a relic slot in two steps: SetItem stores the relic and clears the marks, then UpdateSlot
 * switches on those of a worn relic, so it has to run second. SetLocked passes through the empty
 * state and adds its own marks on top. A click plays a short squash of the frame.
 */
#include "relic_item_slot.h"

#include "engine/ui/motions.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(RelicItemSlot)

void RelicItemSlot::OnCreated() {
    Hear(onClick, [this] { Wobble(); });
}

void RelicItemSlot::SetItem(std::shared_ptr<RelicItem> item) {
    Item = std::move(item);
    // Clears what the previous relic or a lock left behind; a blocker still on would make Locked()
    // true.
    for (const auto& mark : {blocker, lockIcon, equippedIcon}) mark->SetActive(false);
    itemIcon->GetNode().SetActive(Item != nullptr);
    if (!Item) return gradedItemSlot->SetEmpty(emptySlotSprite);

    itemIcon->SetPicture(GameResourceController::GetRelicIcon(Item->id));
    gradedItemSlot->SetGrade(Item->grade);
}

void RelicItemSlot::UpdateSlot(const RelicInventory& inventory) {
    if (!showEquippedIcon || !Item) return;

    bool isWorn = inventory.IsEquipped(Item);
    equippedIcon->SetActive(isWorn);
    blocker->SetActive(isWorn && showBlockerOnEquipped);
}

void RelicItemSlot::SetLocked() {
    SetItem(nullptr);
    blocker->SetActive(true);
    lockIcon->SetActive(true);
}

void RelicItemSlot::Wobble() {
    constexpr float amount = .05f, seconds = .1f;
    Node& frame = gradedItemSlot->GetNode();

    // Ends the running squash first, so that two tweens never scale the frame at once. The new one
    // goes to 0.95 by 1.05, then 1.05 by 0.95, then back to 1, in 0.3 seconds.
    _wobble.Kill();
    _wobble = Sequence()
                  .Append(ScaleTo(frame, Vec2{1 - amount, 1 + amount}, seconds))
                  .Append(ScaleTo(frame, Vec2{1 + amount, 1 - amount}, seconds))
                  .Append(ScaleTo(frame, 1, seconds))
                  .Real()
                  .Of(*this);
}
}
