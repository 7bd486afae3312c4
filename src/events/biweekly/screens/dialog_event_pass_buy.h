// The panel that sells the event's pass, and shows its owner what it gives.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "shop/screens/product_price.h"

namespace Orvane {

class DialogEventPassBuy : public Component {
public:
    void Open();

protected:
    void OnCreated() override;

private:
    void OnClickPurchase();
    void LeadToUnlocked();
    void CloseDialog() { GetNode().SetActive(false); }

    Ref<Button> _buttonBuy, _close;
    Ref<ProductPrice> _textPrice;
    Ref<Text> _textCurrencyCount, _textVip;
    Ref<Node> _owned;
    FIELDS(_buttonBuy, _close, _textPrice, _textCurrencyCount, _textVip, _owned)
};
}
