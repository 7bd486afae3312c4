#include "dialog_rune.h"

#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/card_abilities.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogRune)

void DialogRune::OnCreated() {
    for (const auto& row : runeUIElements) {
        Hear(row->OnEventEquipButton, [this] { UpdateView(); });
        Hear(row->onEquipped, [this](const Rune& rune) { ShowEqFx(rune); });
    }
    _goCardRuneLockUI->OnClick(OnClickCardInfo);
}

void DialogRune::OnOpened() {
    if (!BindedAbilityData) return;

    abilitySlot->SetSlot(BindedAbilityData);
    UpdateView();
    for (const auto& slot : runeSlots) slot->_goEqFx->SetActive(false);
    _goCardRuneLockUI->GetNode().SetActive(!HasCardTwin(BindedAbilityData->id - 1));
}

void DialogRune::UpdateView() {
    const Ability& ability = *BindedAbilityData;
    _title->Set(ability.Name());
    _slotsInUse->Set(ToLocalizedString("rune_slots_in_use", ability.RuneSlotsInUse(), ability.runeSlotCapacity));

    for (size_t place = 0; place < runeSlots.size(); ++place) {
        const auto& rune = ability.runes.at(place);
        if (rune->enabled)
            runeSlots[place]->SetData(rune);
        else if (rune->locked)
            runeSlots[place]->SetLock();
        else
            runeSlots[place]->SetEmpty();

        runeUIElements[place]->SetData(BindedAbilityData, place);
    }
}

void DialogRune::ShowEqFx(const Rune& rune) {
    for (const auto& slot : runeSlots)
        if (slot->BindedData().get() == &rune) Replay(*slot->_goEqFx);
}

void DialogRune::OnClickCardInfo() { GameUIController::ShowAlert("moster_card_temporary_059"); }
}
