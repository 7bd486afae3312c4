// The panel that opens a locked card slot for gems, before its stage is reached.
#pragma once
#include "card_panel.h"
#include "freak_card_slot_ui.h"
#include "ui/button_currency.h"

namespace Orvane {

class DialogPurchaseFreakCardSlot : public CardPanel {
public:
    void Open(int index);
    Event<int> OnPurchased;  // the slot

protected:
    void OnCreated() override;

private:
    void OnClickBuy();

    int slotIndex = 0;

    Ref<FreakCardSlotUI> slot;
    Ref<Text> _desc;
    Ref<ButtonCurrency> purchaseButton;
    FIELDS_OF(CardPanel, slot, _desc, purchaseButton)
};
}
