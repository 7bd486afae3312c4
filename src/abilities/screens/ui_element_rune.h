// One row of the rune dialog: what the rune does, and the key that sets it or takes it out. Where all slots are taken,
// it offers one more for gems.
#pragma once
#include "ui/button_common.h"
#include "ui/slot_rune.h"

namespace Orvane {

struct Ability;

class UIElementRune : public Component {
public:
    void SetData(std::shared_ptr<Ability> ability, size_t place);  // the rune at this place of the ability

    Event<> OnEventEquipButton;     // the runes may have changed
    Event<const Rune&> onEquipped;  // after that

protected:
    void OnCreated() override;

private:
    void OnClickEquip();
    void OfferSlot();
    void BuySlot();
    void TellEquipped();

    std::shared_ptr<Ability> BindedAbilityData;
    std::shared_ptr<Rune> _rune;

    Ref<ButtonCommon> equipButton;
    Ref<SlotRune> slot;
    Ref<Text> runeName, runeDesc, runeUnlockConditionText;
    Ref<Node> unlockRoot;
    FIELDS(equipButton, slot, runeName, runeDesc, runeUnlockConditionText, unlockRoot)
};
}
