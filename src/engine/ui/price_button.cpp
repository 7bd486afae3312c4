#include "price_button.h"
#include "engine/time/game_clock.h"

namespace Orvane::inline Engine {

COMPONENT(PriceButton)

void PriceButton::SetPrice(const std::string& price, bool canPay) {
    _price->Set(price);
    _price->SetColor(canPay ? priceColor : unaffordableColor);
    SetGrey(!canPay);
}

void PriceButton::OnClick() {
    double now = GameClock::Get().RealNow();
    if (now - _lastClick < minDelay) return;
    _lastClick = now;
    Button::OnClick();
}
}
