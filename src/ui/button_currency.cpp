#include "button_currency.h"

#include "data/save/player_data_controller.h"
#include "engine/time/game_clock.h"

namespace Orvane {
COMPONENT(ButtonCurrency)

namespace {
// Steady enough to stop at the level that one wants. Only who holds on for long gets through many.
double RepeatSeconds(double held) {
    constexpr double steady = .3, quick = .05, steadyUntil = 2, quickFrom = 5;
    return std::lerp(steady, quick, std::clamp((held - steadyUntil) / (quickFrom - steadyUntil), 0., 1.));
}
}

void ButtonCurrency::OnMade() {
    ButtonCommon::OnMade();
    SetCurrencyType(currencyType);
}

void ButtonCurrency::OnCreated() {
    Hear(onClick, [this] { OnClickSubCurrency(); });
    if (_add) Hear(_add->onClick, [this] { OnClickAddCurrency(); });
}

void ButtonCurrency::OnEnabled() {
    auto player = PlayerDataController::Instance();
    if (!player) return;

    HearWhileEnabled(player->OnUpdateCurrency, [this](CurrencyType type) {
        if (type == currencyType) FollowWallet();
    });
    FollowWallet();
}

void ButtonCurrency::FollowWallet() {
    // A key that takes no click for longer than a hurried player needs for the next looks like that.
    constexpr float hurrySeconds = .4f;
    _looksDeaf = minDelay > hurrySeconds && GameClock::Get().RealNow() < _readyAt;
    if (!_followed) return;

    SetState(currencyBox->CanPay(*_followed) ? State::Enabled : State::Disabled);
    if (_looksDeaf) SetGrey(true);
}

void ButtonCurrency::UpdateButton(uint64_t price, State state) {
    _followed = state == State::None ? std::optional(price) : std::nullopt;
    currencyBox->UpdatePrice(price);
    if (_followed) return FollowWallet();
    SetState(state);
}

void ButtonCurrency::SetCurrencyType(CurrencyType type) {
    currencyType = type;
    currencyBox->SetCurrencyType(type);
}

void ButtonCurrency::OnFrame() {
    constexpr double clickSeconds = .4;
    double now = GameClock::Get().RealNow();
    if (_looksDeaf && now >= _readyAt) FollowWallet();
    if (!repeats || !IsHeld() || HeldSeconds() < clickSeconds || ButtonState() == State::Disabled) return;
    if (now < _repeatAt) return;

    _repeatAt = now + RepeatSeconds(HeldSeconds());
    Repeat([this] { OnClickSubCurrency(); });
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
