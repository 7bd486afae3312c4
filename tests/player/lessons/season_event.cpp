// The season event: the player claims its quests and its gift, throws every die, and swaps his coins for the costume of
// his sword, and then for gems.
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "events/screens/view_event_game.h"
#include "events/season_event_system.h"
#include "events/season_exchange.h"
#include "events/season_packages.h"
#include "growth/wardrobe.h"
#include "player/player.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
// Plays the season event through one dialog, whose pages Visit opens by their menu type. Each
// habit's condition requires the event's key to be shown and then reads the save or the event's
// rules. Its action makes a single claim, throw or swap, so the habit has to come round again for
// the next one. Apart from quest claims, the actions wait for the reward dialog and throw with
// their own complaint if it does not open.
constexpr const char* fairKey = "_goEventBtn";

SeasonEvents& Fair() { return PlayerDataController::Instance()->GetSeasonEventData(); }

void Visit(Player& player, eEventMenuType page) {
    player.GoTo(DialogType::DialogSeasonSpring);
    // Menu types count from 1 and tabs from 0.
    player.Tap("DialogSeasonSpring/tabGroup/_tabs", size_t(page) - 1);
}

void AwaitReward(const std::string& complaint, double seconds = Player::Patience) {
    Player::Await(complaint, [] { return DialogManager::IsOpened(DialogType::DialogReward); }, seconds);
}

bool HasQuestReward(const Player& player) {
    // The key is asked first, so the spring data is read only while the event is on show.
    return player.IsShown(fairKey) && std::ranges::any_of(Fair().spring->tasks, [](auto& quest) {
               return SeasonEventSystem::IsClaimable(*quest);
           });
}

void ClaimQuest(Player& player) {
    Visit(player, eEventMenuType::QUEST);
    player.Tap("DialogSeasonSpring/goClaimButton");
}

bool IsGiftReady(const Player& player) {
    // The gift is tied to adverts, so he takes it only when his stats spare him those, and once
    // its end time allows.
    return player.IsShown(fairKey) && HeroStat().ad_remove >= 1 &&
           PlayerDataController::Instance()->GetShopProduct().IsAdEventProductEndTimeCheck();
}

void TakeGift(Player& player) {
    Visit(player, eEventMenuType::PACKAGE);
    player.Tap("DialogSeasonSpring/listEventPackageData/_take");
    AwaitReward("the fair gives nothing");
}

bool HasFullMileage(const Player& player) {
    return player.IsShown(fairKey) && Fair().GetMileage() >= SeasonPackages::MileageTarget();
}

void ClaimMileage(Player& player) {
    Visit(player, eEventMenuType::PACKAGE);
    player.Tap("DialogSeasonSpring/buttonReward");
    AwaitReward("the ribbons bring no dice");
}

bool HasDice(const Player& player) { return player.IsShown(fairKey) && Fair().GetDice() > 0; }

void ThrowDie(Player& player) {
    // A throw is given its own limit of 15 seconds instead of the player's usual patience.
    constexpr double longestThrow = 15;

    Visit(player, eEventMenuType::GAME);
    player.Tap("DialogSeasonSpring/_throwButton");
    AwaitReward("the throw brings nothing", longestThrow);
}

// Returns the first greatsword costume he does not own, searching sections 1 to 3 in order, or
// null when he owns them all. CanSwap and Swap both ask here, so they agree on what is bought
// next.
const SeasonExchange::Offer* MissingCostume() {
    constexpr int sections = 3;
    for (int section = 1; section <= sections; ++section)
        for (auto* offer : SeasonExchange::GetExchangeSkinList(int(eWeaponClass::Greatsword), section))
            if (!Wardrobe::IsOwned(SeasonExchange::SkinOf(*offer))) return offer;
    return nullptr;
}

bool CanSwap(const Player& player) {
    if (!player.IsShown(fairKey)) return false;

    auto* costume = MissingCostume();
    // While a costume is missing, only its price counts. If he cannot pay it the answer is no,
    // even if he could afford the gems, and so his coins are saved up for the costume.
    return SeasonExchange::CanPay(costume ? *costume : SeasonExchange::GemOffer());
}

void Swap(Player& player) {
    constexpr size_t swordTab = 0, gemTab = 4;
    auto* costume = MissingCostume();

    Visit(player, eEventMenuType::EXCHANGE);
    player.Tap("DialogSeasonSpring/selectWeapon/_tabs", costume ? swordTab : gemTab);
    // Section tabs exist for costumes only. The skin's type counts from 1, so type 2 is found
    // under tab 1.
    if (costume) player.Tap("DialogSeasonSpring/selectSection/_tabs", SeasonExchange::SkinOf(*costume).type - 1);
    player.Tap(costume ? "DialogSeasonSpring/goBuyButton" : "DialogSeasonSpring/_buyGems");
    AwaitReward("the exchange gives nothing");
}

bool IsFairOpen(const Chronicle&) {
    // Here the unlock stage itself is enough: with a value of 50, a best stage of 50 opens the
    // event.
    return std::cmp_greater_equal(PlayerDataController::Instance()->GetBestStage(),
                                  SpecDataController::GetOptionValue("EVENT_SPRING_UNLOCK_STAGE"));
}

const Taught seasonEvent({
    .ways = {{DialogType::DialogSeasonSpring, {fairKey}}},
    .habits = {{"claims a quest of the fair", Urge::Claim, 30, HasQuestReward, ClaimQuest},
               {"takes the fair's gift", Urge::Claim, 120, IsGiftReady, TakeGift},
               {"swaps ribbons for dice", Urge::Claim, 120, HasFullMileage, ClaimMileage},
               {"throws the dice", Urge::Claim, 20, HasDice, ThrowDie},
               {"swaps blossoms", Urge::Claim, 60, CanSwap, Swap}},
    .milestones = {{"season_event_open", IsFairOpen},
                   {"first_throw",
                    [](const Chronicle&) { return Fair().spring && Fair().spring->accUseDiceCount > 0; }}},
});
}
}
