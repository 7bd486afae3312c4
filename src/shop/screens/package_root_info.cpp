/*
 * Fills a package's panel, then swaps its buy cell for a mark if the id matches either of the two
 * purchases kept in the save.
 */
#include "package_root_info.h"

#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "part_product.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {
COMPONENT(PackageRootInfo)

void PackageRootInfo::Init(const RewardDatas& rewardDatas, int specId) {
    _cellProduct->Init(specId);
    // The title's key comes from the cell's row, so the cell is set up first and specId must name
    // a row.
    _txtPackageTitle->SetKey(_cellProduct->Spec()->key_name + "_Title");

    PartReward::ShowAll(_cellRewards, rewardDatas);

    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    bool isBought = specId == shop._packPurchaseComplete1 || specId == shop._packPurchaseComplete2;
    _goPurchaseComplete->SetActive(isBought);
    _cellProduct->GetNode().SetActive(!isBought);
    GetNode().SetActive(true);
}
}
