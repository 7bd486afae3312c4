#include "event_price_key.h"

#include "core/texts.h"
#include "events/season_exchange.h"

namespace Orvane {
COMPONENT(EventPriceKey)

void EventPriceKey::Show(const SeasonEventExchangeSpecData& offer) {
    constexpr Color payable = Color::Hex(0x434D53), tooDear = Color::Hex(0xC01616);
    bool canPay = SeasonExchange::CanPay(offer);

    _price->Set(Utils::GetThousandCommaText(offer.GetPrice()));
    _price->SetColor(canPay ? payable : tooDear);
    SetGrey(!canPay);
}
}
