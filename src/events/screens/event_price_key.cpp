/*
 * Writes the price and takes both its colour and the grey of the key from a single check of the
 * coins, so Show must run again whenever they change.
 */
#include "event_price_key.h"

#include "core/texts.h"
#include "events/season_exchange.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(EventPriceKey)

void EventPriceKey::Show(const SeasonEventExchangeSpecData& offer) {
    bool canPay = SeasonExchange::CanPay(offer);

    _price->Set(Utils::GetThousandCommaText(offer.GetPrice()));
    _price->SetColor(GameResourceController::GetPriceColor(canPay));
    SetGrey(!canPay);
}
}
