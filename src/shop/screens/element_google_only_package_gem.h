// The cell of a store-only gem package: what it holds beside what its price buys elsewhere.
#pragma once
#include "store_only_cell.h"

namespace Orvane {

class ElementGoogleOnlyPackageGem : public StoreOnlyCell {
protected:
    void OnCreated() override;

private:
    int SALE_VAL = 2;  // times the usual amount
    Ref<Text> txtLowPrice;
    FIELDS_OF(StoreOnlyCell, SALE_VAL, txtLowPrice)
};
}
