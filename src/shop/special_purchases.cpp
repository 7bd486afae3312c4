#include "special_purchases.h"

#include "core/chance.h"
#include "core/grades.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_pass_info.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "engine/time/attempt.h"
#include "package_purchases.h"
#include "passes/screens/dialog_season_pass.h"
#include "passes/season_pass_rules.h"
#include "rewards/reward_payments.h"

namespace Orvane::Utils {
namespace {
constexpr const char* SpecialCategory = "SpecialPackage";

int DrawMateOf(int region) {
    std::vector<int> ids;
    for (const MateSpecData& mate : SpecDataController::Instance()->GetMateSpecDataAll())
        if (mate.region == region) ids.push_back(mate.id);

    if (ids.empty()) throw std::runtime_error(fmt::format("No mate lives in region {}", region));
    return RandomPick(ids);
}

int DrawSeriesOf(int kind) {
    constexpr int weapon = 1, weaponClasses = 4;
    std::vector<int> series;
    for (const EquipmentSpecData& piece : SpecDataController::Instance()->GetEquipmentSpecDatas()) {
        int kindOfPiece = piece.eq_type == weapon ? piece.eq_class : weaponClasses + piece.eq_type - weapon;
        if (piece.grade == GradeSS && kindOfPiece == kind) series.push_back(piece.group);
    }

    if (series.empty()) throw std::runtime_error(fmt::format("There is no equipment of kind {}", kind));
    return RandomPick(series);
}

// All are drawn before the first is paid: a choice that cannot be met leaves the save as it was.
RewardDatas PayChoices(const std::vector<int>& choices, eItemType type, int (*draw)(int), const std::string& shopKey) {
    constexpr float secondsBetweenShowcases = 4;
    RewardDatas goods;
    for (int choice : choices)
        goods.push_back({.itemType = type,
                         .itemIdx = draw(choice),
                         .cnt = 1,
                         .grade = GradeSS,
                         .etcData = secondsBetweenShowcases * float(goods.size())});

    for (RewardData& reward : goods) RewardPayments(reward, shopKey, SpecialCategory);
    return goods;
}
}

void GemSpPack(const ShopSpecData& row) {
    RewardData gems{.itemType = eItemType::Jewel, .cnt = row.reward};
    ShowPurchase(row, eRewardDialogType::Shop, "special_pack_title_gem",
                 RewardPayments(gems, "GemSpPack_" + row.pid, SpecialCategory));
}

void MateSpPack(int idx, const ShopSpecData& row) {
    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    const auto& regions = idx == 2 ? shop.mateSpPack2 : shop.mateSpPack1;
    ShowPurchase(row, eRewardDialogType::Shop, "special_pack_title_fairy",
                 PayChoices(regions, eItemType::Mate, DrawMateOf, fmt::format("MateSpPack{}", idx)));
}

void EqSpPack(int idx, const ShopSpecData& row) {
    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    const auto& kinds = idx == 2 ? shop.eqSpPack2 : shop.eqSpPack1;
    ShowPurchase(row, eRewardDialogType::Shop, "special_pack_title_equipment",
                 PayChoices(kinds, eItemType::Eq, DrawSeriesOf, fmt::format("EqSpPack{}", idx)));
}

void BuySeasonPass() {
    constexpr int pointsForBuying = 1000;
    SeasonPassRules::SeasonEndCheck();  // or the pass would end with a month that is over already

    SeasonPassInfo& pass = PlayerDataController::Instance()->GetSeasonPassInfo();
    pass._obscuredPayed = 1;
    pass.AddCnt(pointsForBuying, eSeasonTaskType::SeasonBuy, /*taskValue=*/1);

    SeasonPassRules::CheckNoti();
    Attempt("the season pass's redraw", DialogSeasonPass::RefreshIfOpened);
    MainController::Instance()->ForceSaveUserData();
}
}
