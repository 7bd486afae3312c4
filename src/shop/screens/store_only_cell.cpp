/*
 * Swaps the buy button for a mark once the row's pid is bought; without a row it counts as
 * unbought.
 */
#include "store_only_cell.h"

#include "shop/product_buy.h"

namespace Orvane {

bool StoreOnlyCell::IsBought() const { return Spec() && Utils::IsStoreOnlyPackageBought(Spec()->pid); }

void StoreOnlyCell::UpdateView() {
    iconBuyDone->SetActive(IsBought());
    _btnBuy->GetNode().SetActive(!IsBought());
    RefreshVipUI(_id);
}
}
