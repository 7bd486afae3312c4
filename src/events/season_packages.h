// The packages of the season event, and the dice that their mileage is traded for.
#pragma once
#include "data/tables/shop_rows.h"
#include "rewards/reward_data.h"

namespace Orvane::SeasonPackages {

RewardDatas Contents(const ShopSpecData& row);
void Grant(const ShopSpecData& row);  // for the product dispatcher: contents, VIP points and mileage

int MileageTarget();
int MileageDice();
void ClaimMileage();  // one full gauge
}
