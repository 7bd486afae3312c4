// The slot picker: it holds up the card that is to be worn, and points at every slot that can take it.
#pragma once
#include "freak_card_slot_ui.h"

namespace Orvane {

class DialogSelectEquipSlot : public Component {
public:
    void Open(std::shared_ptr<MonsterCard> target, std::vector<Ref<FreakCardSlotUI>> slotUIs);
    void Close();
    bool Activated() const { return GetNode().IsSwitchedOn(); }
    const std::shared_ptr<MonsterCard>& TargetMonster() const { return monsterCardCell->Data(); }

    Event<> OnClosed;

protected:
    void OnCreated() override;

private:
    std::vector<Ref<FreakCardSlotUI>> _slots;

    Ref<FreakCardPart> monsterCardCell;
    Ref<Text> _hint;
    Ref<Button> closeButton;
    FIELDS(monsterCardCell, _hint, closeButton)
};
}
