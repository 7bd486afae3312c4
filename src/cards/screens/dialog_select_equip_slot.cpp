/*
 * Shows the card to be worn and keeps arrows on the unlocked slots until it closes.
 */
#include "dialog_select_equip_slot.h"

#include "card_panel.h"

namespace Orvane {
COMPONENT(DialogSelectEquipSlot)

void DialogSelectEquipSlot::OnCreated() {
    closeButton->OnClick([this] { Close(); });
}

void DialogSelectEquipSlot::Open(std::shared_ptr<MonsterCard> target, std::vector<Ref<FreakCardSlotUI>> slotUIs) {
    // This reads the card before the next line moves it away.
    _hint->SetKey(target->IsLeaderCard() ? "card_guide_leader" : "card_guide_slots");
    monsterCardCell->Show(std::move(target));
    PopUp(GetNode());

    _slots = std::move(slotUIs);
    for (auto& slot : _slots) slot->ShowArrow(slot->GetState() != FreakCardSlotUI::State::Locked);
}

void DialogSelectEquipSlot::Close() {
    GetNode().SetActive(false);
    // The list is emptied here, so closing again touches no slot, though OnClosed is still raised.
    for (auto& slot : std::exchange(_slots, {})) slot->ShowArrow(false);
    OnClosed.Raise();
}
}
