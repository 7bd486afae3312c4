// A price button: it shows the price, red and grey when the player cannot pay, and pays once for presses
// in quick succession.
#pragma once
#include "button.h"

namespace Orvane::inline Engine {

class PriceButton : public Button {
public:
    Ref<Text> _price;
    float minDelay = .1f;  // seconds
    Color priceColor = Color::Hex(0x434D53);
    Color unaffordableColor = Color::Hex(0xC01616);
    FIELDS_OF(Button, _price, minDelay, priceColor, unaffordableColor)

    void SetPrice(const std::string& price, bool canPay);  // only the look: the click comes either way
    using Button::OnClick;
    void OnClick() override;

private:
    double _lastClick = -1e9;
};
}
