// The buy button of an offer. It shows what its owner hands it.
#pragma once
#include "engine/ui/button.h"
#include "product_price.h"

namespace Orvane {

class PurchaseButton : public Component {
public:
    void AddListener(std::function<void()> onClick) { _button->OnClick(std::move(onClick)); }
    void SetGrey(bool grey) { _button->SetGrey(grey); }  // its click can still tell what is missing

    // What is empty is hidden.
    void SetPriceOrigin(const std::string& localizedPrice);
    void SetPriceCurrent(const ShopSpecData& product) { _priceCurrent->Show(product); }
    void SetSaleAmount(const std::string& saleAmount);

private:
    Ref<Button> _button;
    Ref<ProductPrice> _priceCurrent;
    Ref<Text> _priceOrigin, _saleAmount;
    Ref<Node> _saleTag;
    FIELDS(_button, _priceOrigin, _priceCurrent, _saleAmount, _saleTag)
};
}
