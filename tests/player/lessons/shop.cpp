// The shop: the player takes what is free, and draws equipment for the gems that he can spare. He buys no package,
// but claims the steps of those that he has.
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_area.h"
#include "player/player.h"
#include "shop/step_package.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
// Visits the shop for what costs no money: gifts, draws paid with gems, the prize of the draw
// gauge and the steps of packages he owns. Each condition begins by asking whether the shop is
// open, then reads the save to see if something is due. Most actions share TakeFromShop, which
// opens the dialog, picks a tab, taps a key and waits for the reward dialog. Claiming steps needs
// its own path, because the right key among several must be found first.
constexpr const char* shopTab = "BarBottom/bottomTabImages[0]";
constexpr size_t DrawsTab = 0, GoodsTab = 1, PackagesTab = 2;

bool HasShop() { return PlayerDataController::Instance()->Option().shopOpened; }

// The gifts are tied to adverts, so he takes them only with ad_remove at 1 or more, and only after
// the given time has passed.
bool IsGiftDue(DateTime from) { return HasShop() && HeroStat().ad_remove >= 1 && from < Timer::Time(); }

bool AreGemsFree(const Player&) {
    return IsGiftDue(PlayerDataController::Instance()->GetShopProduct().GetAdGemEndTime());
}

bool IsDrawFree(const Player&) {
    return IsGiftDue(PlayerDataController::Instance()->GetShopProduct().GetAdEqEndTime());
}

// The place picks one among several keys with the same path, counted from 0. Returning normally
// means that the reward dialog is open; if it does not come, Await complains.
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
    // With a price of 500 he needs 1000 gems, and 500 remain after the draw. The inventory must
    // also have room for all the equipment that one draw brings.
    return HasShop() && player->CurrencyIsEnough(CurrencyType::GEM, 2 * uint64_t(draw.price_value)) &&
           player->GetEquipmentInventory().IsCapacityEnough(draw.reward);
}

void DrawFive(Player& player) {
    // Places count from 0, so this is the second key of the draws.
    constexpr size_t middleCell = 1;
    TakeFromShop(player, DrawsTab, "Draws/_btnBuy", middleCell);
}

bool IsGaugeFull(const Player&) {
    // Reaching the maximum is enough; the gauge need not go beyond it.
    return HasShop() && PlayerDataController::Instance()->GetEquipmentMilage() >=
                            SpecDataController::GetOptionValue("EQ_MILAGE_MAX_POINT");
}

void ClaimGauge(Player& player) { TakeFromShop(player, DrawsTab, "UIEquipmentSummon/buttonReward"); }

bool AreStepsDue(const Player&) {
    using enum StepPackage::Kind;
    // A package counts only if it is shown and has something to hand out now, so one that is shown
    // but has paid all its due steps is passed over.
    auto isDue = [](StepPackage package) { return package.IsShown() && package.ReceiveAmount() > 0; };
    return HasShop() && (isDue({Level, 1}) || isDue({Level, 2}) || isDue({Card, 1}));
}

// This is the whole action of the habit that looks at fresh packages, and also the first step of
// ClaimSteps.
void GoToPackages(Player& player) {
    player.GoTo(DialogType::DialogShop);
    player.Tap("DialogShop/selectGroup/_tabs", PackagesTab);
}

void ClaimSteps(Player& player) {
    constexpr std::string_view path = "DialogShop/_goAllReceiveBtn";
    GoToPackages(player);

    std::vector<Node*> keys = Player::FindAll(path);
    // Several packages may show this key, and a grey one has nothing to give. The first that is
    // not grey is taken, so one call claims from one package.
    auto key = std::ranges::find_if(keys, [](Node* node) { return !node->Find<Button>()->LooksGrey(); });
    if (key == keys.end()) throw std::runtime_error("no package offers its steps");

    (*key)->FindAbove<ScrollView>()->Reveal(**key);
    // Tap searches by the same path, so the key's index in the list found above names the same
    // key.
    player.Tap(path, key - keys.begin());
    Player::Await("the steps pay nothing", [] { return Player::IsShown("DialogReward"); });
}

bool ArePackagesFresh(const Player&) {
    return HasShop() && MainController::Instance()->GetNotification(NotificationPath::TimePack(1))->Value();
}

// The tab numbers inside these paths repeat DrawsTab and GoodsTab, so they must change together.
// The way to the reward dialog goes through a draw.
const Taught shop({
    .ways = {{DialogType::DialogShop, {shopTab}},
             {DialogType::DialogReward, {shopTab, "DialogShop/selectGroup/_tabs[0]", "Draws/_btnBuy"}},
             {DialogType::DialogCurruncyConsume, {shopTab, "DialogShop/selectGroup/_tabs[1]", "_shelves[1]/_btnBuy"}}},
    .habits = {{"takes the free gems", Urge::Claim, 120, AreGemsFree, TakeFreeGems},
               {"takes the free draw", Urge::Claim, 120, IsDrawFree, TakeFreeDraw},
               {"claims the draws' sure prize", Urge::Claim, 120, IsGaugeFull, ClaimGauge},
               {"claims the steps of his packages", Urge::Claim, 120, AreStepsDue, ClaimSteps},
               {"looks at the fresh packages", Urge::Grow, 600, ArePackagesFresh, GoToPackages},
               {"draws equipment", Urge::Grow, 180, CanSpareADraw, DrawFive}},
    .milestones = {{"shop_open", [](const Chronicle&) { return HasShop(); }},
                   {"adverts_free", [](const Chronicle&) { return HeroStat().ad_remove >= 1; }}},
});
}
}
