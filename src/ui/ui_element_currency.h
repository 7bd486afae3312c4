// A currency counter of the HUD: it counts to what the player owns whenever that changes. What flies to it is counted
// as it lands.
//
//   <UIElementCurrency name="_gems" currencyType="GEM"/>
#pragma once
#include "data/save/currency_type.h"
#include "engine/ui/button.h"

namespace Orvane {

class UIElementCurrency : public Component {
public:
    void UpdateCurrencyUI(CurrencyType type);
    void Await(uint64_t gain);  // it is paid already, and on its way
    void Land(uint64_t gain);
    static std::string Write(uint64_t value, int mostDigits);  // one with more is abbreviated: 4.2 B

    CurrencyType currencyType = CurrencyType::GOLD;
    int mostDigits = 20;
    Ref<Text> amount;
    Ref<Image> icon;        // where flying coins land
    Optional<Button> _add;  // the whole pill with its plus
    FIELDS(currencyType, mostDigits, amount, icon, _add)

protected:
    void OnMade() override;
    void OnCreated() override;

private:
    void Follow();
    void Count();

    uint64_t _shown = 0, _awaited = 0;
};
}
