#include "button_currency.h"

#include "engine/time/game_clock.h"

namespace Orvane {
COMPONENT(ButtonCurrency)

void ButtonCurrency::OnMade() {
    ButtonCommon::OnMade();
    SetCurrencyType(currencyType);
}

void ButtonCurrency::OnCreated() {
    Hear(onClick, [this] { OnClickSubCurrency(); });
    if (_add) Hear(_add->onClick, [this] { OnClickAddCurrency(); });
}

void ButtonCurrency::UpdateButton(uint64_t price, State state) {
    currencyBox->UpdatePrice(price);
    if (state == State::None) state = currencyBox->CanPay(price) ? State::Enabled : State::Disabled;
    SetState(state);
}

void ButtonCurrency::SetCurrencyType(CurrencyType type) {
    currencyType = type;
    currencyBox->SetCurrencyType(type);
}

void ButtonCurrency::OnFrame() {
    constexpr double clickSeconds = .4;
    if (!repeats || !IsHeld() || HeldSeconds() < clickSeconds || ButtonState() == State::Disabled) return;

    SkipClick();
    OnClickSubCurrency();
}

void ButtonCurrency::OnClickSubCurrency() {
    double now = GameClock::Get().RealNow();
    if (now < _readyAt) return;

    _readyAt = now + minDelay;
    if (auto pay = OnEventSubCurrency) pay(*this);
}

void ButtonCurrency::OnClickAddCurrency() {
    if (auto getMore = OnEventAddCurrency) getMore(*this);
}
}
