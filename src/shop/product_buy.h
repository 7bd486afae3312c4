// The product dispatcher: the one way in which a row of the shop's table is delivered, whatever has paid for it.
#pragma once
#include <string_view>

#include "data/tables/shop_rows.h"

namespace Orvane::Utils {

bool IsPaidByShop(const ShopSpecData& row);  // else by the rules of its event

// The goods are in the save when it returns. It throws for a product that the table does not have.
void ProductBuy(std::string_view pid);

bool IsStoreOnlyPackageBought(std::string_view pid);  // each is sold once
}
