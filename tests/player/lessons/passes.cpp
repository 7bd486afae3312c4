// Loyalty: the player claims what the season pass and his VIP level have ready, and raises his clovers.
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/cell_list.h"
#include "passes/screens/claimable_reward.h"
#include "passes/season_pass_rules.h"
#include "passes/vip_rules.h"
#include "player/player.h"
#include "stats/clover_stat_system.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
// Collects what loyalty has earned, in three habits of the same build. A search over the rules
// returns the first thing that is due, or nothing. It serves both as the habit's condition,
// together with the key that opens the dialog, and as the guide for the action. The action brings
// that cell into view where needed, taps it and checks the state afterwards, so a tap without
// effect throws. Pass and VIP claims stop after MostClaims per visit, while clovers go on until
// none can be raised.
constexpr int MostClaims = 6;

// --- The season pass

struct PassCell {
    int step;
    PassRow row;
};

// Goes step by step and takes the free row before the paid one. If both cells of step 3 wait, the
// free one is returned first and the paid one after that is claimed.
std::optional<PassCell> WaitingPassCell() {
    SeasonPassInfo& pass = PlayerDataController::Instance()->GetSeasonPassInfo();
    for (int step = 0; step < pass.GetSeasonPassSpecCnt(); ++step)
        for (PassRow row : {PassRow::Free, PassRow::Paid})
            if (SeasonPassRules::GetCellState(step, row) == ClaimState::Claimable) return PassCell{step, row};
    return {};
}

bool HasPassRewards(const Player& player) { return player.CanTap("_goSeasonPassBtn") && WaitingPassCell(); }

void ClaimPassRewards(Player& player) {
    for (int claims = 0; claims < MostClaims && WaitingPassCell(); ++claims) {
        player.GoTo(DialogType::DialogSeasonPass);
        // Searched again after the dialog has opened, since the cell found by the loop's condition
        // may be outdated. If nothing waits any more, value() throws.
        auto [step, row] = WaitingPassCell().value();  // the opening may have begun a new month

        auto& list = player.Find<CellList>("DialogSeasonPass/_steps");
        // Brings the step's row into view: step 4 with cells 100 high rolls to 400.
        player.RollTo(list, float(step) * list.cellSize.y);

        const char* path = row == PassRow::Free ? "_steps/_freeCell" : "_steps/_paidCell";
        auto cells = player.FindAll(path);
        // Tap wants the place among the nodes found under the path, which need not equal the step.
        // So the cell is looked up by its parent, the list's cell for that step, and only after
        // rolling.
        player.Tap(path, std::ranges::find(cells, list.CellOf(step), &Node::Parent) - cells.begin());
        if (SeasonPassRules::GetCellState(step, row) != ClaimState::Claimed)
            throw std::runtime_error("the pass does not pay");
        player.LeaveDialogs();
    }
}

// --- VIP

struct VipCell {
    int level;
    size_t place;
    // Needed by ClaimVipRewards to see whether the same cell still waits after the tap.
    bool operator==(const VipCell&) const = default;
};

std::optional<VipCell> WaitingVipCell() {
    // Levels count from 1 and include his own, while places within a level count from 0.
    for (int level = 1; level <= VipRules::OwnLevel(); ++level) {
        RewardDatas rewards = VipRules::RewardsOf(level);
        for (size_t place = 0; place < rewards.size(); ++place)
            if (VipRules::GetRewardState(level, rewards[place]) == ClaimState::Claimable) return VipCell{level, place};
    }
    return {};
}

bool HasVipRewards(const Player& player) { return player.CanTap("_goVipBtn") && WaitingVipCell(); }

void ClaimVipRewards(Player& player) {
    constexpr double openingSeconds = .5;
    for (int claims = 0; claims < MostClaims && WaitingVipCell(); ++claims) {
        VipCell cell = *WaitingVipCell();
        player.GoTo(DialogType::DialogVip);
        player.PlayFor(openingSeconds);

        float tabWidth = player.Find("DialogVip/_sg").Area().w / VipRules::HighestLevel;
        // Leaves one tab to the left of the wanted one. For level 5 and tabs 100 wide it rolls to
        // 300, and the tab itself begins at 400.
        player.RollTo(player.Find<ScrollView>("DialogVip/_scrollBottom"), float(cell.level - 2) * tabWidth);
        player.Tap("DialogVip/_sg/_tabs", cell.level - 1);

        player.Tap("DialogVip/_cellRewards", cell.place);
        // A paid cell is no longer the first that waits, so finding the same one again means that
        // the tap did nothing.
        if (WaitingVipCell() == cell) throw std::runtime_error("the VIP level does not pay");
        player.LeaveDialogs();
    }
}

// --- Clovers

std::optional<CloverSlot> CloverToRaise() {
    using enum CloverSlot;
    // The order is the preference: attack is raised for as long as it can be, and only then the
    // next.
    for (CloverSlot slot : {Attack, Hp, Gold, CriticalPower, GameSpeed})
        if (Utils::CloverLevelUpCheck(slot)) return slot;
    return {};
}

bool CanRaiseClover(const Player& player) { return player.CanTap("_goCloverBtn") && CloverToRaise(); }

void RaiseClovers(Player& player) {
    // Must be a reference to the live data. A copy would keep the old levels, and the check after
    // the tap would throw each time.
    const Clover& clovers = PlayerDataController::Instance()->GetPlayerData().clover;
    player.GoTo(DialogType::DialogCloverBuff);

    while (auto slot = CloverToRaise()) {
        int level = clovers.GetLevel(*slot);
        player.Tap("DialogCloverBuff/_btn", size_t(*slot));
        if (clovers.GetLevel(*slot) == level) throw std::runtime_error("the clover does not rise");
    }
}

// --- Milestones

bool ArePassesOpen(const Chronicle&) { return PlayerDataController::Instance()->IsSeasonPassOpen(); }

bool AreCloversOpen(const Chronicle&) {
    // Strictly greater: with an unlock value of 50, clovers open at a best stage of 51.
    // std::cmp_greater compares correctly even if only one side is signed.
    return std::cmp_greater(PlayerDataController::Instance()->GetBestStage(),
                            SpecDataController::GetOptionValue("CLOVER_UNLOCK_STAGE"));
}

bool HasClimbedSeasonPass(const Chronicle&) {
    // Steps count from 0, so 30 steps make 29 the last. A pass without steps gives -1 and counts
    // as not climbed. Reaching the last free cell is enough, claimed or not.
    int last = PlayerDataController::Instance()->GetSeasonPassInfo().GetSeasonPassSpecCnt() - 1;
    return last >= 0 && SeasonPassRules::GetCellState(last, PassRow::Free) != ClaimState::NotReached;
}

const Taught passes({
    .ways = {{DialogType::DialogSeasonPass, {"_goSeasonPassBtn"}},
             {DialogType::DialogSeasonPassBuy, {"_goSeasonPassBtn", "DialogSeasonPass/_goPurchase"}},
             {DialogType::DialogVip, {"_goVipBtn"}}},
    .habits = {{"claims from the season pass", Urge::Claim, 120, HasPassRewards, ClaimPassRewards},
               {"claims VIP rewards", Urge::Claim, 120, HasVipRewards, ClaimVipRewards},
               {"raises clovers", Urge::Claim, 120, CanRaiseClover, RaiseClovers}},
    .milestones = {{"passes_open", ArePassesOpen},
                   {"clovers_open", AreCloversOpen},
                   {"season_pass_climbed", HasClimbedSeasonPass}},
});
}
}
