// An amount of a currency beside its icon: a price, or what the player owns.
//
//   <PriceTag name="_cost" currencyType="GEM"/>                                       300
//   <PriceTag name="_cost" currencyType="GEM" showPlayerDataAmountSuffix="true"/>     1,250/300
//   <CurrencyBalance currencyType="GEM"/>                                             follows the player's own
#pragma once
#include "data/save/currency_type.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class BoxCurrency : public Component {
public:
    void UpdateBox(uint64_t value);
    void UpdateBox(const std::string& text) { currencyValue->Set(text); }
    void UpdatePrice(uint64_t price);  // and red for as long as the player cannot pay it
    bool CanPay(uint64_t price) const { return Owned() >= price; }

    CurrencyType GetCurrencyType() const { return currencyType; }
    void SetCurrencyType(CurrencyType type);
    void UpdateIcon();

protected:
    void OnMade() override { UpdateIcon(); }
    void OnEnabled() override;

private:
    uint64_t Owned() const;
    void FollowWallet();
    void ShowWhetherPayable(uint64_t price);

    std::optional<uint64_t> _price;
    CurrencyType currencyType = CurrencyType::GOLD;
    bool playerDataDependency = false;        // it shows what the player owns
    bool showPlayerDataAmountSuffix = false;  // what the player owns stands before the value
    Ref<Text> currencyValue;
    Ref<Image> icon;
    FIELDS(currencyType, playerDataDependency, showPlayerDataAmountSuffix, currencyValue, icon)
};
}
