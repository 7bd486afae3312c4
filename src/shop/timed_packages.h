// The shop's two slots of time-limited packages: what they hold, and what follows one that was bought. Both change at
// the end of their period: see ShopProduct.
#pragma once
#include <optional>

#include "data/tables/shop_rows.h"
#include "rewards/reward_data.h"

namespace Orvane::TimedPackages {

inline constexpr int MatePackage = 33;  // row of the shop

// The very goods that the package would pay now: its costume is rolled for that. Empty when no costume is left for it.
RewardDatas Contents(const ShopSpecData& row);

// Rolls one that the player does not own, unless one is rolled already and `force` is false. False: there is none.
bool RandoCostume(int grade, bool force);

// The one that was shown. A purchase that is delivered after the offers have changed gets another of its grade.
std::optional<RewardData> TakeCostume(int grade);

int GetRandomPack(int slot);                  // a row for slot 1 or 2; 0 leaves it empty
void ReplaceBought(const ShopSpecData& row);  // if it stands in a slot
}
