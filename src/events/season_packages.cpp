#include "season_packages.h"

#include "analytics/game_event_manager.h"
#include "core/texts.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/reward_payments.h"
#include "season_event_system.h"
#include "shop/package_purchases.h"
#include "ui/game_ui_controller.h"

namespace Orvane::SeasonPackages {

RewardDatas Contents(const ShopSpecData& row) {
    std::vector<std::string> items = row.GetItemIdList();
    std::vector<int> counts = row.GetItemCntList();

    RewardDatas contents;
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i)
        contents.push_back({.itemType = Utils::GetStringToItemType(items[i]), .cnt = counts[i]});
    return contents;
}

void Grant(const ShopSpecData& row) {
    // The purchase then stays with the store, until there is an event that can hold its goods.
    if (!PlayerDataController::Instance()->GetSeasonEventData().Cur()) throw std::runtime_error("No event is open");

    RewardDatas goods = Contents(row);
    for (RewardData& item : goods) Utils::RewardPayments(item, row.key, "SeasonEvent - SPRING");
    if (row.reward > 0) PlayerDataController::Instance()->AddEventMileage(row.reward);

    if (auto coins = std::ranges::find(goods, eItemType::EventCoin, &RewardData::itemType); coins != goods.end())
        GameEventManager::EVENT_CURRENCY_EARNED(SeasonEventCoinCategoryWhere::PACKAGE_SHOP, row.key,
                                                std::to_string(coins->cnt));

    Utils::ShowPurchase(row, eRewardDialogType::SeasonEvent, "season_event_menu_package", goods);
    SeasonEventSystem::CheckNoti();
    PlayerDataController::Instance()->AppendSave();
}

int MileageTarget() { return SpecDataController::GetOptionValue("EVENT_MILEAGE_MAX_POINT"); }

int MileageDice() { return SpecDataController::GetOptionValue("EVENT_MILEAGE_REWARD_DICE"); }

void ClaimMileage() {
    auto player = PlayerDataController::Instance();
    if (!player->UseEventMileage(MileageTarget())) return;

    player->GetSeasonEventData().AddEventDice(MileageDice());
    player->GetSeasonEventData().AddMileageReward();
    SeasonEventSystem::CheckNoti();
    SeasonEventSystem::SaveNow();

    GameUIController::ShowReward(eRewardDialogType::SeasonEvent, ToLocalizedString("season_event_menu_package"), "",
                                 {{.itemType = eItemType::SeasonEventDice, .cnt = MileageDice()}});
}
}
