// The biweekly event's shop, and the delivery of all its products, the pass among them.
#pragma once
#include "data/tables/event_rows.h"
#include "data/tables/shop_rows.h"

namespace Orvane::EventShopRules {

enum class eCellState { None, BuyCountLimit, AdOn, AdOff, IAP };

void RenewShopDay();  // if the last one is over
eCellState CheckCondition(const BiweeklyEventShopSpecData& offer);
int CountLeft(const BiweeklyEventShopSpecData& offer);  // today, of one that is limited
bool HasGift();                                         // that the player can take now
void TakeGift(const BiweeklyEventShopSpecData& offer);  // after its advertisement

// For the product dispatcher. A purchase that the store reports late goes to the event that runs by then.
bool Sells(const ShopSpecData& product);
void BuyProduct(const ShopSpecData& product);
}
