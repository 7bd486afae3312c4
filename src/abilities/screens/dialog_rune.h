// The rune dialog: the eight runes of one ability, to be set and taken out. Its opener sets the ability first.
#pragma once
#include "ui/ability_slot.h"
#include "ui/dialog_model.h"
#include "ui_element_rune.h"

namespace Orvane {

class DialogRune : public DialogModel {
public:
    std::shared_ptr<Ability> BindedAbilityData;
    std::shared_ptr<Rune> BindedRuneData;  // the one that was tapped, if any

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void ShowEqFx(const Rune& rune);
    static void OnClickCardInfo();

    Ref<Text> _title, _slotsInUse;
    Ref<AbilitySlot> abilitySlot;
    std::vector<Ref<SlotRune>> runeSlots;
    std::vector<Ref<UIElementRune>> runeUIElements;
    Ref<Button> _goCardRuneLockUI;  // covers the runes that need monster cards
    FIELDS_OF(DialogModel, _title, _slotsInUse, abilitySlot, runeSlots, runeUIElements, _goCardRuneLockUI)
};
}
