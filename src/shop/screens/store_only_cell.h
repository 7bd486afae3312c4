// The product cell of a store-only package, which is sold once: then a mark takes the place of its button.
#pragma once
#include "part_product.h"

namespace Orvane {

class StoreOnlyCell : public PartProduct {
public:
    bool IsBought() const;
    void UpdateView();

protected:
    Ref<Node> iconBuyDone;
    Ref<Text> txtPricePer;
    FIELDS_OF(PartProduct, iconBuyDone, txtPricePer)
};
}
