// A price button for a currency of the player. It only shows the price: whoever hears the click pays, or says what is
// missing.
//
//   <ButtonCurrency name="_buy" key="buy" currencyType="GEM"/>
//
//   _buy->OnEventSubCurrency = [this](ButtonCurrency&) { Buy(); };
//   _buy->UpdateButton(price);
#pragma once
#include "box_currency.h"
#include "button_common.h"

namespace Orvane {

class ButtonCurrency : public ButtonCommon {
public:
    using ButtonCommon::UpdateButton;
    // None: Disabled while the player cannot pay. It follows what he earns and spends.
    void UpdateButton(uint64_t price, State state = State::None);
    void UpdateButtonText(const std::string& label) { SetText(label); }

    CurrencyType GetCurrencyType() const { return currencyType; }
    void SetCurrencyType(CurrencyType type);

    void OnClickSubCurrency();  // its own click; one that follows too soon is dropped
    void OnClickAddCurrency();  // of a key that leads to more of the currency
    std::function<void(ButtonCurrency&)> OnEventSubCurrency, OnEventAddCurrency;

    CurrencyType currencyType = CurrencyType::GOLD;
    float minDelay = .1f;  // seconds of the player's clock: the battle's may stand still
    bool repeats = false;  // pays again and again while it is held
    Ref<BoxCurrency> currencyBox;
    Optional<Button> _add;
    FIELDS_OF(ButtonCommon, currencyType, minDelay, repeats, currencyBox, _add)

protected:
    void OnMade() override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnFrame() override;
    void FollowWallet();

    std::optional<uint64_t> _followed;  // the price that its state goes by
    bool _looksDeaf = false;
    double _readyAt = 0, _repeatAt = 0;  // on the player's clock
};
}
