#include "season_exchange.h"

#include "analytics/button_log.h"
#include "analytics/game_event_manager.h"
#include "core/texts.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "growth/wardrobe.h"
#include "rewards/reward_payments.h"
#include "season_event_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane::SeasonExchange {
namespace {
constexpr const char* TooFewCoins = "season_event_not_enough_spring_coin";

bool TakePrice(const Offer& offer, const std::string& alertKey) {
    bool isPaid = PlayerDataController::Instance()->GetSeasonEventData().UseEventCoin(offer.GetPrice());
    if (!isPaid) GameUIController::ShowAlert(alertKey);
    return isPaid;
}

void Deliver(RewardData& goods) {
    Utils::RewardPayments(goods, "Season Event Exchange", "Season Event");
    SeasonEventSystem::CheckNoti();
    SeasonEventSystem::SaveNow();
}

void ReportSpent(const Offer& offer, const std::string& whatFor) {
    GameEventManager::EVENT_CURRENCY_SPENT(SeasonEventCoinCategoryWhere::EXCHANGE, whatFor,
                                           std::to_string(offer.GetPrice()));
}

bool IsWardrobeOpen() {
    int level = SpecDataController::GetOptionValue("UNLOCK_COSTUME_LEVEL");
    bool isOpen = PlayerDataController::Instance()->GetLevel() >= level;
    if (!isOpen) GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_level", level));
    return isOpen;
}
}

std::vector<const Offer*> GetExchangeSkinList(int weaponType, int section) {
    auto tables = SpecDataController::Instance();
    std::vector<const Offer*> offers;
    for (const Offer* offer : tables->GetSeasonEventExchangeSpecDatas("skin")) {
        const SkinSpecData* skin = tables->GetSkinSpecDataById(offer->reward_id);
        if (skin && skin->weapon_type == weaponType && skin->type == section) offers.push_back(offer);
    }
    return offers;
}

const SkinSpecData& SkinOf(const Offer& offer) {
    return *SpecDataController::Instance()->GetSkinSpecDataById(offer.reward_id);
}

const Offer& GemOffer() {
    auto offers = SpecDataController::Instance()->GetSeasonEventExchangeSpecDatas("gem");
    if (offers.empty()) throw std::runtime_error("The exchange offers no gems");
    return *offers.front();
}

bool CanPay(const Offer& offer) {
    return PlayerDataController::Instance()->GetSeasonEventData().GetCoin() >= offer.GetPrice();
}

bool BuySkin(const Offer& offer, BoughtAt place) {
    const SkinSpecData& skin = SkinOf(offer);
    bool isAtRow = place == BoughtAt::Row;
    if (Wardrobe::IsOwned(skin) || (isAtRow && !IsWardrobeOpen())) return false;
    if (!TakePrice(offer, isAtRow ? TooFewCoins : "local_17")) return false;

    RewardData costume{.itemType = eItemType::Skin, .itemIdx = skin.id, .cnt = -1, .grade = skin.grad};
    Deliver(costume);
    GameEventManager::COSTUME_EARNED("event", std::to_string(skin.id), "EventCurrency",
                                     std::to_string(offer.GetPrice()));
    GameEventDataContainer::LogButtonInteractionDetail("buy_costume", isAtRow ? "event" : "role", "costume");
    if (!isAtRow) return true;

    ReportSpent(offer, skin.key);
    GameUIController::ShowReward(eRewardDialogType::SeasonEvent, ToLocalizedString("season_event_reward"), "",
                                 {costume});
    return true;
}

bool BuyGems() {
    const Offer& offer = GemOffer();
    if (!TakePrice(offer, TooFewCoins)) return false;

    RewardData gems{.itemType = eItemType::Jewel, .cnt = offer.GetRewardCnt()};
    Deliver(gems);
    ReportSpent(offer, "gem");
    GameUIController::ShowReward(eRewardDialogType::SeasonEvent, ToLocalizedString("season_event_menu_package"), "",
                                 {gems});
    return true;
}
}
