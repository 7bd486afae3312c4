// The shop: the player takes what is free, and draws equipment for the gems that he can spare.
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "player/player.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr size_t DrawsTab = 0, GoodsTab = 1;

bool HasShop() { return PlayerDataController::Instance()->Option().shopOpened; }

bool IsGiftDue(DateTime from) { return HasShop() && HeroStat().ad_remove >= 1 && from < Timer::Time(); }

bool AreGemsFree(const Player&) {
    return IsGiftDue(PlayerDataController::Instance()->GetShopProduct().GetAdGemEndTime());
}

bool IsDrawFree(const Player&) {
    return IsGiftDue(PlayerDataController::Instance()->GetShopProduct().GetAdEqEndTime());
}

void TakeFromShop(Player& player, size_t tab, std::string_view button, size_t place = 0) {
    player.GoTo(DialogType::DialogShop);
    player.Tap("DialogShop/selectGroup/_tabs", tab);
    player.Tap(button, place);
    Player::Await("the shop gives nothing", [] { return Player::IsShown("DialogReward"); });
}

void TakeFreeGems(Player& player) { TakeFromShop(player, GoodsTab, "FreeGems/_btnBuy"); }

void TakeFreeDraw(Player& player) { TakeFromShop(player, DrawsTab, "_eqDaily/_btnBuy"); }

// As many gems again stay for other things.
bool CanSpareADraw(const Player&) {
    auto player = PlayerDataController::Instance();
    const ShopSpecData& draw = *SpecDataController::Instance()->GetShoptSpecData("eqDraw2");
    return HasShop() && player->CurrencyIsEnough(CurrencyType::GEM, 2 * uint64_t(draw.price_value)) &&
           player->GetEquipmentInventory().IsCapacityEnough(draw.reward);
}

void DrawFive(Player& player) {
    constexpr size_t middleCell = 1;
    TakeFromShop(player, DrawsTab, "Draws/_btnBuy", middleCell);
}

bool IsGaugeFull(const Player&) {
    return HasShop() && PlayerDataController::Instance()->GetEquipmentMilage() >=
                            SpecDataController::GetOptionValue("EQ_MILAGE_MAX_POINT");
}

void ClaimGauge(Player& player) { TakeFromShop(player, DrawsTab, "UIEquipmentSummon/buttonReward"); }

const Taught shop({
    .ways = {{DialogType::DialogShop, {"BarBottom/bottomTabImages[0]"}}},
    .habits = {{"takes the free gems", Urge::Claim, 120, AreGemsFree, TakeFreeGems},
               {"takes the free draw", Urge::Claim, 120, IsDrawFree, TakeFreeDraw},
               {"claims the draws' sure prize", Urge::Claim, 120, IsGaugeFull, ClaimGauge},
               {"draws equipment", Urge::Grow, 180, CanSpareADraw, DrawFive}},
});
}
}
