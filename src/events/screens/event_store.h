// The events' way to the store. The goods come through the product dispatcher, never from the screen that orders them.
#pragma once
#include <functional>

#include "data/tables/shop_rows.h"

namespace Orvane::EventStore {

bool CheckOnline();                                                               // tells the player when he is not
void Order(const ShopSpecData& product, std::function<void()> onDelivered = {});  // tells him when it fails
}
