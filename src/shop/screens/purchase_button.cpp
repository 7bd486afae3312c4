/*
 * Sets two texts of an offer's button, and shows or hides their nodes by whether the text is
 * empty.
 */
#include "purchase_button.h"

namespace Orvane {
COMPONENT(PurchaseButton)

void PurchaseButton::SetPriceOrigin(const std::string& localizedPrice) {
    _priceOrigin->Set(localizedPrice);
    _priceOrigin->GetNode().SetActive(!localizedPrice.empty());
}

void PurchaseButton::SetSaleAmount(const std::string& saleAmount) {
    _saleAmount->Set(saleAmount);
    _saleTag->SetActive(!saleAmount.empty());
}
}
