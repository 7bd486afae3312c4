/*
 * Grants a package of the shop from its table row, with the row's pid choosing the way. Pids with
 * rules of their own go to their own functions, and the others are read as a plain list of goods
 * by PackageBuy. That list is paid item by item, except for boxes, which are gathered and opened
 * together at the end.
 */
#include "post_packages.h"

#include "backend/game_configuration.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "rewards/reward_payments.h"
#include "shop/package_purchases.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
// The count is not an amount for every type. A Skin becomes gems, 9000 for a count of 5 and 3000
// for any other; an Eq takes the count as its grade and gets a random series.
RewardData PackageItem(eItemType type, int count) {
    constexpr int finestCostume = 5, gemsForFinest = 9000, gemsForCostume = 3000;
    if (type == eItemType::Skin)
        return {.itemType = eItemType::Jewel, .cnt = count == finestCostume ? gemsForFinest : gemsForCostume};
    if (type != eItemType::Eq) return {.itemType = type, .cnt = count};

    int series = GameLoop::Get().random.Range(1, GameConfiguration::EQUIPMNET_SERIES);
    return {.itemType = type, .itemIdx = series, .grade = count};
}

void PackageBuy(const ShopSpecData& row) {
    std::vector<std::string> words = row.GetItemIdList();
    std::vector<int> counts = row.GetItemCntList();

    RewardDatas goods;
    bool holdsBoxes = false;
    // The shorter list sets the end, so a word without a count, or a count without a word, is
    // passed over.
    for (size_t i = 0; i < std::min(words.size(), counts.size()); ++i) {
        eItemType type = Utils::GetStringToItemType(words[i]);
        if (type == eItemType::Cage) {
            // A count of 3 adds the same box three times. Boxes are not paid here: MateBoxOpen
            // gets them after the loop.
            goods.insert(goods.end(), counts[i], Utils::BoxReward(words[i]));
            holdsBoxes = true;
        } else if (type != eItemType::None) {
            // Put into goods first and paid from there, so that the dialog lists the reward that
            // was paid.
            Utils::RewardPayments(goods.emplace_back(PackageItem(type, counts[i])), row.key, "Post");
        }
    }
    if (!holdsBoxes) return Utils::ShowPurchase(row, eRewardDialogType::Shop, "post_reward_title", goods);

    Utils::MateBoxOpen(goods);
    Utils::VipReward(row);
    PlayerDataController::Instance()->GetShopProduct()._matePackBuy = 1;
}

void EqPackageBuy(const ShopSpecData& row, RewardDatas pieces) {
    ORVSound::PlaySingleSound("yinxiao_wupin_chanluan");
    for (RewardData& piece : pieces) Utils::RewardPayments(piece, row.key, "Post");
    Utils::ShowPurchase(row, eRewardDialogType::Dungeon, "post_reward_title", pieces);
}

void LevelPackBuy(const ShopSpecData& row) {
    // Set before the refresh, which then runs with the purchase already recorded.
    PlayerDataController::Instance()->GetShopProduct()._levelPackPurchase = 1;
    ORVGame::Instance()->RefreshShopNoti();
    Utils::VipReward(row);
}
}

void GrantPackage(const ShopSpecData& row) {
    // What follows this prefix is the step: "package_step_up_3" claims step 3.
    constexpr std::string_view stepUp = "package_step_up_";
    const std::string& pid = row.pid;

    // Pids are compared letter by letter. One that fits no branch is not refused but falls through
    // to PackageBuy.
    if (pid == "package_level")
        LevelPackBuy(row);
    else if (pid == "package_level_2")
        Utils::LevelPackBuy2(row);
    else if (pid == "package_eqall")
        EqPackageBuy(row, Utils::GetEqPackage1());
    else if (pid == "pacakage_eq")
        EqPackageBuy(row, Utils::GetEqPackage2());
    else if (pid.starts_with("package_grow_up_"))
        Utils::ClaimGrowUpPackageReward(row);
    else if (pid.starts_with("package_daily_card_point_"))
        Utils::ClaimDailyCardPointReward(row);
    else if (pid.starts_with(stepUp))
        Utils::ClaimStepUpPackageReward(ToNumber(pid.substr(stepUp.size())), row);
    else if (pid == "package_card_point")
        Utils::ClaimCardPointPackageReward(row);
    else
        PackageBuy(row);
}
}
