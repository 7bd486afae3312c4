/*
 * Sells costumes and puts them on. Buy runs its checks, takes the currency, and only then adds the
 * costume, equips it and saves. Equip and Unequip share Wear, which writes the save, refreshes the
 * costume stats and redraws the hero if one is on stage.
 */
#include "wardrobe.h"

#include <cmath>

#include "analytics/button_log.h"
#include "analytics/game_event_manager.h"
#include "battle/costume.h"
#include "battle/role_entity.h"
#include "core/main_controller.h"
#include "data/save/events/season_events.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int NoCostume = 0;

SkinDataSet& Costumes() { return PlayerDataController::Instance()->GetSkinDataSet(); }

// The row only names the place, by weapon type and skin type; id is what goes there, so the same
// call can also empty it.
void Wear(const SkinSpecData& place, int id) {
    Costumes().SetEqSkinIdxList(place.weapon_type, place.type, id);
    MainController::Instance()->GetRoleStatSystem().OnUpdateCostumeStats();
    // Without a running game or a hero, the save and the stats have still been updated.
    if (auto game = ORVGame::Instance(); game && game->_roleEntity) game->_roleEntity->RefreshSkinForce();
}
}

bool Wardrobe::IsOwned(const SkinSpecData& costume) { return Costumes().IsHaveSkin(costume.id); }

bool Wardrobe::IsWorn(const SkinSpecData& costume) {
    return Costumes().IsEq(costume.weapon_type, costume.type, costume.id);
}

bool Wardrobe::IsEventSkin(const SkinSpecData& costume) {
    auto event = PlayerDataController::Instance()->GetSeasonEventData().Cur();
    // With no current season event, no costume counts as an event skin.
    if (!event) return false;

    return std::ranges::any_of(
        SpecDataController::Instance()->GetSeasonEventExchangeSpecDatas("skin"),
        [&](auto* offer) { return offer->event_id == event->id && offer->reward_id == costume.id; });
}

void Wardrobe::Equip(const SkinSpecData& costume) {
    // A costume that is not owned is ignored without a message, which is why Buy adds it before
    // calling this.
    if (IsOwned(costume)) Wear(costume, costume.id);
}

// Empties the place of this costume whichever one is worn there, so check IsWorn first if that
// matters.
void Wardrobe::Unequip(const SkinSpecData& costume) { Wear(costume, NoCostume); }

CurrencyType Wardrobe::CurrencyOf(const SkinSpecData& costume) {
    // Every price type other than "gold" is paid in gems.
    return costume.price_type == "gold" ? CurrencyType::GOLD : CurrencyType::GEM;
}

uint64_t Wardrobe::PriceOf(const SkinSpecData& costume, Price price) {
    if (price == Price::Full) return costume.price_value;

    // The option is the percentage still to pay, not the part taken off: 70 turns a price of 1500
    // into 1050.
    float share = float(SpecDataController::GetOptionValue("COSTUME_SALE_PERCENT")) * .01f;
    return uint64_t(std::nearbyint(share * float(costume.price_value)));  // halves go to the even neighbour
}

float Wardrobe::TaskProgress(const SkinSpecData& costume) {
    // Keeps the result from passing 1, and avoids a division by zero, since a condition of 0
    // already counts as done. Otherwise 3 of 10 gives 0.3.
    if (IsTaskDone(costume)) return 1;
    return float(Utils::GetSkinTaskCnt(costume.discount_condition)) / float(costume.condition_value);
}

bool Wardrobe::IsTaskDone(const SkinSpecData& costume) {
    return Utils::GetSkinTaskCnt(costume.discount_condition) >= uint64_t(costume.condition_value);
}

bool Wardrobe::Buy(const SkinSpecData& costume, Price price) {
    bool isSale = price == Price::Sale;
    // Comes before any payment, so an owned costume cannot be charged twice; it returns without an
    // alert.
    if (IsOwned(costume)) return false;
    if (isSale && !IsTaskDone(costume)) {
        GameUIController::ShowAlert("skin_notBuy");
        return false;
    }

    auto player = PlayerDataController::Instance();
    CurrencyType currency = CurrencyOf(costume);
    uint64_t amount = PriceOf(costume, price);
    // The payment decides: if it is refused, no costume is added and nothing is saved here.
    if (!player->SubCurrency(currency, amount, isSale ? "buy_skin_sale" : "buy_skin", costume.key, "buy_skin")) {
        GameUIController::ShowAlert("local_17");
        return false;
    }

    // The order matters: Equip needs the costume to be owned, and the save comes last so that it
    // holds the payment, the costume and its being worn.
    Costumes().AddSkin(costume.id);
    Equip(costume);
    player->AppendSave();

    GameEventManager::COSTUME_EARNED(isSale ? "normal_sale" : "normal", std::to_string(costume.id),
                                     std::string(NameOf(currency)), std::to_string(amount));
    if (isSale) GameEventDataContainer::LogButtonInteractionDetail("buy_costume", "role", "costume");
    return true;
}
}
