// A summon button: so many cards of the chosen pack, at their price. On the summon page, and under the cards that
// were just drawn.
#pragma once
#include "ui/button_currency.h"

namespace Orvane {

class FreakCardSummonButton : public ButtonCurrency {
public:
    void UpdateView();
    bool CanDraw() const;

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    uint64_t Price() const;

    int summonType = 0;      // see GetSummonCount
    bool animating = false;  // the cards are shuffled before they are shown
    FIELDS_OF(ButtonCurrency, summonType, animating)
};
}
