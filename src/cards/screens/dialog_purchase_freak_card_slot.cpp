/*
 * Offers a locked slot for gems. Open turns away a slot that cannot be bought yet and otherwise
 * keeps its index for OnClickBuy. Only a purchase that succeeds closes the panel and raises
 * OnPurchased; with too few gems it stays open behind an alert.
 */
#include "dialog_purchase_freak_card_slot.h"

#include "cards/monster_card_system.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogPurchaseFreakCardSlot)

void DialogPurchaseFreakCardSlot::OnCreated() {
    // The base class wires the close buttons, which this override would otherwise leave dead.
    CardPanel::OnCreated();
    purchaseButton->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickBuy(); };
}

void DialogPurchaseFreakCardSlot::Open(int index) {
    if (!MonsterCardSystem::CanPurchaseSlot(index)) return GameUIController::ShowAlert("need_to_unlock_previous_slot");

    slotIndex = index;
    // Slots count from 1 and the table from 0, so slot 3 reads entry 2.
    const MonsterCardSlotInfo& info = MonsterCardSystem::Options().SlotInfos.at(slotIndex - 1);
    CardPanel::Open();
    slot->UpdateView(slotIndex, PlayerDataController::Instance()->GetCurrentMonsterCardPresetId());
    _desc->Set(ToLocalizedString("card_slot_purchase_desc", Utils::GetThousandCommaText(info.unlockStage)));
    purchaseButton->UpdateButton(info.unlockJewel);
}

void DialogPurchaseFreakCardSlot::OnClickBuy() {
    if (!MonsterCardSystem::PurchaseSlot(slotIndex)) return GameUIController::ShowAlert("alert_4");

    Close();
    OnPurchased.Raise(slotIndex);
}
}
