// A panel of store-only packages. It is shown between the dates of its first package, until all of its own are bought.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class StoreOnlyCell;

class UIGoogleOnlyPackage : public Component {
public:
    void UpdateView();

private:
    std::vector<Ref<StoreOnlyCell>> cellProducts;
    Ref<Text> textDate;
    FIELDS(cellProducts, textDate)
};
}
