/*
 * Delivers a row of the shop's table by its product id and records the purchase. ProductBuy pays
 * the goods, sets the one-time flags, lets the special packages claim, forces the save and only
 * then redraws the shop. If a step throws, the later ones, the save among them, do not run. Which
 * function pays is decided by Deliver, from the event's rules, the row's reward or the table of
 * grants.
 */
#include "product_buy.h"

#include "analytics/thinking_analytice_custom.h"
#include "core/main_controller.h"
#include "currency_purchases.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "engine/time/attempt.h"
#include "equipment_draws.h"
#include "events/biweekly/event_shop_rules.h"
#include "events/season_packages.h"
#include "package_purchases.h"
#include "rewards/special_package_system.h"
#include "screens/dialog_shop.h"
#include "special_purchases.h"
#include "timed_packages.h"

namespace Orvane::Utils {
namespace {
using Product = const ShopSpecData&;

// Type and count are template arguments so that each draw becomes a plain function that fits
// Grant::deliver. The draw is logged only if EqBuy reports success.
template <DrawType type, int count> void BuyDraw(Product row) {
    if (EqBuy(row)) ThinkingAnalyticeCustom::Draw_Reward(type, count);
}

void TakeFreeDraw(Product row) {
    RewardEq(row);
    ThinkingAnalyticeCustom::Draw_Reward(DrawType::free_draw_times, 1);
}

// The function pointer takes plain functions and lambdas without captures. The names are views, so
// they must refer to text that lives as long as the table, as literals do.
struct Grant {
    void (*deliver)(Product);
    std::vector<std::string_view> keyNames;
};

// Names are compared whole and from the top, so a name listed twice would reach only its first
// grant. The step-up entry reads the step from the last character, "package_step_up_3" giving 3,
// which works for one digit only. Rows under VipReward receive just their VIP points from this
// table.
const Grant grants[] = {
    {GemBuy,
     {"gem1ad", "gem2", "gem3", "gem4", "gem5", "gem6", "google_only_package_gem_1", "google_only_package_gem_2"}},
    {GoldBuy, {"gold1", "gold2", "gold3"}},
    {ScrollBuy, {"eqScroll1", "eqScroll2", "eqScroll3"}},
    {AbilityStoneBuy, {"abilityStone1", "abilityStone2", "abilityStone3"}},
    {RelicStoneBuy, {"relicStone1", "relicStone2", "relicStone3"}},
    {KeyBuy, {"cardPoint1", "cardPoint2", "cardPoint3"}},
    {MateBuy, {"cage1", "cage2", "cage3"}},

    {BuyDraw<DrawType::draw_times_1, 1>, {"eqDraw1"}},
    {BuyDraw<DrawType::draw_times_5, 5>, {"eqDraw2"}},
    {BuyDraw<DrawType::draw_times_20, 20>, {"eqDraw3"}},
    {TakeFreeDraw, {"eqDrawAd"}},

    {EqPackageBuy1, {"eqGradeA_All"}},
    {EqPackageBuy2, {"eqGradeA_Armor"}},
    {LevelPackBuy, {"levelPack"}},
    {LevelPackBuy2, {"levelPack2"}},
    {ClaimCardPointPackageReward, {"package_card_point"}},
    {[](Product row) { ClaimStepUpPackageReward(row.key_name.back() - '0', row); },
     {"package_step_up_1", "package_step_up_2", "package_step_up_3", "package_step_up_4", "package_step_up_5"}},
    {ClaimGrowUpPackageReward, {"package_grow_up_1", "package_grow_up_2", "package_grow_up_3"}},
    {ClaimDailyCardPointReward,
     {"package_daily_card_point_1", "package_daily_card_point_2", "package_daily_card_point_3"}},

    {VipReward,
     {"special_package_1", "special_package_2", "special_package_9", "special_package_10", "special_package_17",
      "special_package_18", "special_pack_vip_12_new", "special_pack_vip_13", "special_pack_vip_14"}},
    {GemSpPack,
     {"special_package_8", "special_package_11", "special_package_12", "special_package_13", "special_package_14",
      "special_package_15", "special_package_16"}},
    {[](Product row) { EqSpPack(1, row); }, {"special_package_4"}},
    {[](Product row) { EqSpPack(2, row); }, {"special_package_5", "google_only_package_eq"}},
    {[](Product row) { MateSpPack(1, row); }, {"special_package_6"}},
    {[](Product row) { MateSpPack(2, row); }, {"special_package_7", "google_only_package_mate"}},
    {[](Product) { BuySeasonPass(); }, {"special_package_3", "season_pass"}},

    {SeasonPackages::Grant, {"season_package_gift", "season_package_1", "season_package_2", "season_package_3"}},
};

// Null means that the table has no such name; IsPaidByShop rests on that.
const Grant* FindGrant(std::string_view keyName) {
    for (const Grant& grant : grants)
        if (std::ranges::count(grant.keyNames, keyName)) return &grant;
    return nullptr;
}

// Points into the save itself, so that marking a purchase and asking for it use the same mapping.
// Null for products without such a flag.
int* StoreOnlyFlag(std::string_view pid) {
    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    if (pid == "google_only_package_gem_1") return &shop._googleOnlyPackagGem1Purchase;
    if (pid == "google_only_package_gem_2") return &shop._googleOnlyPackagGem2Purchase;
    if (pid == "google_only_package_eq") return &shop._googleOnlyPackagEqPurchase;
    if (pid == "google_only_package_mate") return &shop._googleOnlyPackagMatePurchase;
    return nullptr;
}

// With the goods, not by the screen: a purchase that the store reports at the next start has none.
void NoteOneTimePurchase(Product row) {
    // These two fields keep the id of the bought row, while the store-only flags below are set to
    // 1.
    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    if (row.key_name == "eqGradeA_All") shop._eqPurchaseComplte1 = row.id;
    if (row.key_name == "eqGradeA_Armor") shop._eqPurchaseComplte2 = row.id;

    // Looked up by the store's product id, unlike the two above, which go by key_name.
    if (int* isBought = StoreOnlyFlag(row.pid)) *isBought = 1;
    TimedPackages::ReplaceBought(row);
}

void Deliver(Product row) {
    // The order matters: an event's row is handled by its rules even if its reward is negative or
    // its name is in the table. A negative reward then marks a row that lists its contents.
    if (EventShopRules::Sells(row)) return EventShopRules::BuyProduct(row);
    if (row.reward < 0) return PackageBuy(row);
    if (const Grant* grant = FindGrant(row.key_name)) grant->deliver(row);
}
}

// Repeats the last two tests of Deliver, so a change to one must be made in the other.
bool IsPaidByShop(const ShopSpecData& row) { return row.reward < 0 || FindGrant(row.key_name); }

void ProductBuy(std::string_view pid) {
    const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(pid);
    // Thrown before anything in the save has changed.
    if (!row) throw std::runtime_error(fmt::format("The shop has no product '{}'", pid));

    Deliver(*row);
    NoteOneTimePurchase(*row);
    MainController::Instance()->GetSpecialPackageSystem().ClaimReward(*row);
    // One save after all three steps, so that goods, flags and claim are stored together.
    MainController::Instance()->ForceSaveUserData();

    auto* shop = DialogShop::Instance();
    // The redraw comes after the save, and only for rows priced "iap" while a shop dialog exists.
    if (shop && row->price_type == "iap") Attempt("the shop's redraw", [=] { shop->RefreshPackages(); });
}

bool IsStoreOnlyPackageBought(std::string_view pid) {
    const int* isBought = StoreOnlyFlag(pid);
    return isBought && *isBought == 1;
}
}
