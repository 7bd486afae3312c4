/*
 * Tells what state an offer of the event's shop is in, and delivers what is bought there. The
 * functions share the one shop record in the player's save. A gift goes through TakeGift and a
 * product from the dispatcher goes straight in, but both end in BuyProduct, which renews the
 * shop's day, counts the purchase, grants the rewards, saves and then signals the views. The day
 * has to be renewed before counting, or the purchase would be written to a day that is over.
 */
#include "event_shop_rules.h"

#include "analytics/game_event_manager.h"
#include "core/main_controller.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "event_pass_rules.h"
#include "events/event_reward_base.h"
#include "stats/role_stat_system.h"

namespace Orvane::EventShopRules {
namespace {
BiweeklyEventShopData& Shop() { return *BiweeklyEventDataSet::OfPlayer()._eventShop; }

const ShopSpecData* ProductOf(const BiweeklyEventShopSpecData& offer) {
    return SpecDataController::Instance()->GetShoptSpecData(offer.shop_id);
}

void ReportPurchase(const ShopSpecData& product) {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    GameEventManager::PURCHASED_EVENT_SHOP(product.pid, std::to_string(event._eventPass->_step),
                                           std::to_string(event.GetSpendingDay()), event.EventKey(),
                                           event.PassAnswer());
}
}

void RenewShopDay() {
    if (!Shop().CheckShopDueDateValid()) Shop().InitializeShop();
}

// A gift goes by its clock, and not by its limit.
eCellState CheckCondition(const BiweeklyEventShopSpecData& offer) {
    const ShopSpecData* product = ProductOf(offer);
    if (!product) return eCellState::None;

    if (product->price_type == "ad") return Shop().IsAdEndTime(offer.id) ? eCellState::AdOn : eCellState::AdOff;
    // CountLeft also gives 0 for an offer without a limit, so limit_count is tested first to keep
    // such an offer from looking sold out.
    if (offer.limit_count > 0 && CountLeft(offer) == 0) return eCellState::BuyCountLimit;
    return product->price_type == "iap" ? eCellState::IAP : eCellState::None;
}

int CountLeft(const BiweeklyEventShopSpecData& offer) {
    constexpr int mostShown = 999;
    auto* cell = Shop().GetShopCellById(offer.id);
    // A limit of 5 with 2 bought leaves 3. A missing cell counts as nothing bought, and a count
    // beyond the limit gives 0, not a negative number.
    return std::clamp(offer.limit_count - (cell ? cell->_buyCount : 0), 0, mostShown);
}

// There are no advertisements to watch: only who is free of them gets it.
bool HasGift() { return HeroStat().ad_remove >= 1 && Shop().IsExistBuyableAdCell(); }

void TakeGift(const BiweeklyEventShopSpecData& offer) {
    RenewShopDay();
    if (CheckCondition(offer) != eCellState::AdOn) return;

    // The clock restarts before BuyProduct raises OnNeedUpdateUI, so that the views that answer it
    // already find the gift taken.
    Shop().ResetItemAdTime(offer.id, ProductOf(offer)->ad_timer);
    BuyProduct(*ProductOf(offer));
    MainController::Instance()->ForceSaveUserData();
}

bool Sells(const ShopSpecData& product) {
    const auto& offers = SpecDataController::Instance()->GetBiweeklyEventShopSpecs();
    return product.id == EventPassRules::PASS_BUY_SHOP_ID ||
           std::ranges::count(offers, product.id, &BiweeklyEventShopSpecData::shop_id) > 0;
}

void BuyProduct(const ShopSpecData& product) {
    // The purchase then stays with the store, until there is an event that can hold its goods.
    auto& event = BiweeklyEventDataSet::OfPlayer();
    // This stands before the first change, so a refused purchase is neither counted nor granted.
    if (!event.CheckNowOpenedEvent() || !Utils::IsBiweeklyEventStageConditionOpen())
        throw std::runtime_error("No event is open to the player");

    RenewShopDay();
    // Each offer of this event that sells the product is counted. The pass may have no offer here
    // and is still delivered below.
    for (auto* offer : SpecDataController::Instance()->GetBiweeklyEventShopSpecsByEventId(event._eventId))
        if (offer->shop_id == product.id) Shop().AddShopCellBuyCount(offer->id, 1);

    EventRewardBase::GetAndShowRewardFromList(EventRewardBase::CreateForProduct(product),
                                              EventRewardBase::Origin::Bought);
    if (product.price_type == "iap" && product.id != EventPassRules::PASS_BUY_SHOP_ID) ReportPurchase(product);

    PlayerDataController::Instance()->AppendSave();
    event.OnNeedUpdateUI.Raise();
}
}
