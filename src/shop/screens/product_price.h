// The price of a product on its key, in gems or as the store writes it. It is red for as long as the player cannot pay
// it.
//
//   <ProductPrice name="_price" font="34"/>
//
//   _price->Show(*row);
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/text.h"

namespace Orvane {

class ProductPrice : public Text {
public:
    void Show(const ShopSpecData& product);

protected:
    void OnEnabled() override;

private:
    void Refresh();
    Routine FollowStore();

    const ShopSpecData* _product = nullptr;
    FIELDS_OF(Text)
};
}
