// A button that costs something: it shows the price, red and grey when the player cannot pay, and pays once for presses
// in quick succession.
#pragma once
#include "button.h"

namespace Orvane::inline Engine {

class PriceButton : public Button {
public:
    Ref<Text> _price;
    float minDelay = .1f;  // seconds
    Color cheap = Color::Hex(0x434D53), dear = Color::Hex(0xC01616);
    FIELDS_OF(Button, _price, minDelay, cheap, dear)

    void SetPrice(const std::string& price, bool canPay);
    using Button::OnClick;
    void OnClick() override;

private:
    double _lastClick = -1e9;
};
}
