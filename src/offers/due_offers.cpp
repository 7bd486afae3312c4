/*
 * Asks for every special package that the player's progress has earned, at a moment when nothing
 * else claims the screen. EnrollDue is the way in: it gives up unless IsPlayerFree agrees, then
 * sends one Enroll event per offer whose condition holds, gems and VIP first and run-out offers
 * last. The conditions are read afresh from the save on each call, so a round that is put off
 * loses nothing. The table of VIP jumps also serves the screens, through VipJumpOf.
 */
#include "due_offers.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "missions/tutorial_controller.h"
#include "rewards/special_package_system.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane::Offers {
namespace {
using enum SpecialPackageType;
using std::chrono::days;

// Shown levels 5, 7 and 9 stand in no row as a start, so no jump is asked for there. No start
// occurs twice, so at most one row fits a player.
constexpr VipJump vipJumps[] = {{Vip4, 3, 4},    {Vip6, 4, 6},       {Vip8, 6, 8},    {Vip10, 8, 10},
                                {Vip11, 10, 11}, {Vip12New, 11, 12}, {Vip13, 12, 13}, {Vip14, 13, 14}};

// An offer that comes back when it has run out.
struct Comeback {
    SpecialPackageType type;
    days wait;  // since it came last
};

// Types without a row here do not come back: CheckPackageExpireShow passes over them and leaves
// them in Expired.
constexpr Comeback comebacks[] = {{Mate1, days(3)}, {Mate2, days(3)}, {Equipment1, days(4)}, {Equipment2, days(4)}};
constexpr int MostComebacks = 3;

// The stage's boss has never been beaten.
bool IsBossNew() {
    auto player = PlayerDataController::Instance();
    // With a best stage of 50, the boss of stage 50 is new, but on a return to stage 40 the test
    // 40 >= 50 fails and offers may come.
    return DungeonWave::Instance()->isBoss && player->GetStage() >= player->GetBestStage();
}

bool IsPlayerFree() {
    auto main = MainController::Instance();
    // Comes before the other tests, and the functions below use MainController's instance
    // unchecked because EnrollDue has passed through here.
    if (!main || !main->Initialized || !GameUIController::IsScreenFree()) return false;
    if (TutorialController::IsHoldingOn() || SafeModeController::IsPlayerAway()) return false;
    if (ORVGame::IsLevelUpDue() || ORVGame::StageType() != eStageType::Wave) return false;
    return ORVGame::Instance()->IsAtRest() && !IsBossNew();
}

void Enroll(SpecialPackageType type) { OrvaneGameEventManager::SendEvent(SpecialPacakgeEvent::Enroll, type); }

void CheckPackageExpireShow() {
    SpecialPackageSystem& system = MainController::Instance()->GetSpecialPackageSystem();
    system.ActiveExpiredCheck();

    // Walks over a copy, as the loop erases from Expired itself. The elements act as pointers, so
    // showCount is raised on the offer's own record.
    for (const auto& offer : std::vector(system.Expired)) {
        if (offer->interacted || offer->showCount >= MostComebacks) continue;

        auto back = std::ranges::find(comebacks, ShopSpecData::GetPackageType(offer->_id), &Comeback::type);
        if (back == std::end(comebacks) || !system.MayBegin(back->type)) continue;
        // The wait runs from the offer's start, not its end: a Mate1 that began 2 days and 23
        // hours ago is skipped, one of exactly 3 days passes.
        if (Timer::Time() - offer->InvokedDateTime() < back->wait) continue;

        // The count and the list are settled before the event goes out. Counts 0, 1 and 2 let an
        // offer return, 3 ends it.
        ++offer->showCount;
        std::erase(system.Expired, offer);
        Enroll(back->type);
    }
}

void EnrollGems(int64_t bestStage) {
    const SpecialPackageSystem& system = MainController::Instance()->GetSpecialPackageSystem();
    auto& waiting = SpecDataController::Instance()->gemSpecialPackageList;
    for (const ShopSpecData* row : std::vector(waiting)) {
        auto type = ShopSpecData::GetPackageType(row->pid);
        // Both bounds are exclusive: a row with 100 and 200 fits best stages 101 to 199. A row
        // that may not begin yet stays in the list for a later round.
        if (bestStage <= row->item_cnt_1 || bestStage >= row->item_cnt_2 || !system.MayBegin(type)) continue;

        std::erase(waiting, row);
        Enroll(type);
    }
}

// For who has come far without it, while a day is left to enjoy it, and not for who buys often anyway.
bool IsSeasonPassDue(PlayerDataController& player) {
    constexpr int leastStep = 20, mostPurchases = 4;
    const SeasonPassInfo& pass = player.GetSeasonPassInfo();
    // Step 20, four purchases and exactly one day left still pass; step 19 or a fifth purchase
    // does not.
    return pass._obscuredPayed != 1 && pass._obscuredStep >= leastStep &&
           Utils::SeasonEndTime() - Timer::Time() >= days(1) && player.GetPayCount() <= mostPurchases;
}
}

std::span<const VipJump> VipJumps() { return vipJumps; }

std::optional<VipJump> VipJumpOf(SpecialPackageType type) {
    auto* jump = std::ranges::find(vipJumps, type, &VipJump::type);
    return jump == std::end(vipJumps) ? std::nullopt : std::optional(*jump);
}

void EnrollDue() {
    if (!IsPlayerFree()) return;

    constexpr int boxesForOneMate = 4, boxesForTwoMates = 9;
    PlayerDataController& player = *PlayerDataController::Instance();
    const GamePlayData& record = player.GetGamePlayData();

    // One begins at a time: first those whose moment may pass for good, last those that come back.
    EnrollGems(int64_t(player.GetBestStage()));
    // GetVipLevel counts from 0, the table from 1: a returned 3 means shown level 4, which picks
    // Vip6.
    for (const VipJump& jump : vipJumps)
        if (jump.beforeVip == player.GetVipLevel() + 1) Enroll(jump.type);

    // The thresholds add up rather than exclude each other: two rewards ask for both equipment
    // offers, nine boxes for both mate offers.
    if (record.equipmentMileageRewardedCountNew >= 1) Enroll(Equipment1);
    if (record.equipmentMileageRewardedCountNew >= 2) Enroll(Equipment2);
    if (record.mateOpenCnt >= boxesForOneMate) Enroll(Mate1);
    if (record.mateOpenCnt >= boxesForTwoMates) Enroll(Mate2);
    if (IsSeasonPassDue(player)) Enroll(SeasonPass);
    CheckPackageExpireShow();
}
}
