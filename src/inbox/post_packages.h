// Packages of the shop that come by post. Nothing is rolled for them beforehand, as the shop does for its own.
#pragma once
#include "data/tables/shop_rows.h"

namespace Orvane {

void GrantPackage(const ShopSpecData& row);
}
