// Grants of the products that are one currency, or mate boxes. Each pays into the save and shows what it has paid.
#pragma once
#include "data/tables/shop_rows.h"

namespace Orvane::Utils {

void GemBuy(const ShopSpecData& row);  // with its VIP points
void GoldBuy(const ShopSpecData& row);
void ScrollBuy(const ShopSpecData& row);
void AbilityStoneBuy(const ShopSpecData& row);
void RelicStoneBuy(const ShopSpecData& row);
void KeyBuy(const ShopSpecData& row);   // card tickets
void MateBuy(const ShopSpecData& row);  // the boxes are opened at once
}
