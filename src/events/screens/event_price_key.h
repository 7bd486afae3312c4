// A buy button with a price in event coins. It is grey and its price red while the player has too few.
#pragma once
#include "data/tables/event_rows.h"
#include "engine/ui/button.h"

namespace Orvane {

class EventPriceKey : public Button {
public:
    void Show(const SeasonEventExchangeSpecData& offer);

private:
    Ref<Text> _price;
    FIELDS_OF(Button, _price)
};
}
