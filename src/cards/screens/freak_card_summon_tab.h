// The tab of a card pack, with the tickets that the player has for it.
#pragma once
#include "data/save/currency_type.h"
#include "engine/ui/tabs.h"

namespace Orvane {

class FreakCardSummonTab : public Tab {
protected:
    void OnEnabled() override;

private:
    void UpdateView();

    CurrencyType currencyType = CurrencyType::CARD_POINT_1;
    Ref<Text> amountText;
    FIELDS_OF(Tab, currencyType, amountText)
};
}
