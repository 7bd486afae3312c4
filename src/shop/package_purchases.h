// Grants of the shop's packages, and of the products that unlock steps or run for a time. The inbox claims some of
// them too. VIP points are paid with the goods, so that they are in the same save.
#pragma once
#include <array>
#include <functional>
#include <optional>

#include "data/tables/shop_rows.h"

namespace Orvane::Utils {

int GetVipPoints(const ShopSpecData& row);  // 0 for a row without any
// What its badge may promise: points lead nowhere before VIP opens, and on its highest level.
int GetVipPointsThatCount(const ShopSpecData& row);
void VipReward(const ShopSpecData& row);  // pays them
// Shows the goods that were paid for a row, and pays its VIP points.
void ShowPurchase(const ShopSpecData& row, eRewardDialogType layout, const std::string& titleKey, RewardDatas goods);

void PackageBuy(const ShopSpecData& row);  // a row that lists its contents

// Mate boxes
RewardData BoxReward(std::string_view itemKey);  // one box of "mateCage1201"
// Opens the boxes into mates, pays and shows them. What is no box counts as paid, and is shown with them.
void MateBoxOpen(const RewardDatas& boxes, std::function<void()> closeCallBack = {});

enum class MatePackageState { NotOffered, Offered, Bought };
MatePackageState GetMatePackageState();

// The two packages of grade A: a piece for every place, and the same without weapons.
RewardDatas GetEqPackage1();
RewardDatas GetEqPackage2();
void EqPackageBuy1(const ShopSpecData& row);
void EqPackageBuy2(const ShopSpecData& row);

// They unlock steps, which are claimed in the shop.
void LevelPackBuy(const ShopSpecData& row);
void LevelPackBuy2(const ShopSpecData& row);
void ClaimCardPointPackageReward(const ShopSpecData& row);

// They run for a time.
void ClaimGrowUpPackageReward(const ShopSpecData& row);
void ClaimDailyCardPointReward(const ShopSpecData& row);

// The step-up package. `select` is the place of a kind of equipment among those on offer; none gives one of each.
void ClaimStepUpPackageReward(int step, const ShopSpecData& row);
std::array<RewardDatas, 3> ParseStepUpPackageReward(int step, std::optional<int> select);  // empty without such a step
RewardDatas ParseShopSpecReward(std::string_view itemKey, int cnt, int step, std::optional<int> select);
}
