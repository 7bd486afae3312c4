/*
 * Adds to the store-only cell a tag with its value and the amount the same price usually buys.
 */
#include "element_google_only_package_gem.h"

#include "core/texts.h"

namespace Orvane {
COMPONENT(ElementGoogleOnlyPackageGem)

void ElementGoogleOnlyPackageGem::OnCreated() {
    StoreOnlyCell::OnCreated();
    ShowTimesTheValue(*txtPricePer, SALE_VAL);
    if (!Spec()) return;

    // A reward of 1000 with SALE_VAL 2 gives 500; a SALE_VAL of 0 gives 0 instead of a division by
    // zero.
    int usualAmount = SALE_VAL ? Spec()->reward / SALE_VAL : 0;
    txtLowPrice->SetSource([usualAmount] { return Utils::GetThousandCommaText(usualAmount); });
}
}
