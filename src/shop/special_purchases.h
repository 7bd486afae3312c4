// Grants of the special packages and of the paid season pass. An offer of VIP points alone is VipReward.
#pragma once
#include "data/tables/shop_rows.h"

namespace Orvane::Utils {

void GemSpPack(const ShopSpecData& row);

// Grade SS, of the regions or kinds that the player has chosen for package `idx`, 1 or 2: see ShopProduct.
void MateSpPack(int idx, const ShopSpecData& row);
void EqSpPack(int idx, const ShopSpecData& row);  // kinds 1 to 4 are the weapon classes, 5 to 9 helmet to ring

void BuySeasonPass();
}
