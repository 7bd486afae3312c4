#include "season_pass_rules.h"

#include "analytics/thinking_analytice_custom.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/ended_periods.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_pass_info.h"
#include "data/tables/shop_rows.h"
#include "data/tables/table_rewards.h"
#include "rewards/reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane::SeasonPassRules {
namespace {
SeasonPassInfo& Pass() { return PlayerDataController::Instance()->GetSeasonPassInfo(); }

std::vector<int>& ClaimedSteps(PassRow row) {
    return row == PassRow::Free ? Pass()._freeRewarded : Pass()._payedRewarded;
}

bool IsClaimed(int step, PassRow row) { return std::ranges::count(ClaimedSteps(row), step) > 0; }

void ReportClaim(int step, PassRow row) {
    const SeasonPassSpecData& spec = *Pass().GetSeasonPassSpecData(step);
    auto describe = [&](const std::string& type, int count) {
        return fmt::format("spec_id:{},type:{},count:{}", spec.id, type, count);
    };

    int done = Pass()._obscuredStep;
    if (row == PassRow::Free)
        ThinkingAnalyticeCustom::Get_General_Season_Pass_Reward(done, describe(spec.free_reward, spec.free_reward_cnt));
    else
        ThinkingAnalyticeCustom::Get_Extra_Season_Pass_Reward(done, describe(spec.payed_reward, spec.payed_reward_cnt));
}

template <class Cells> void MoveToFront(Cells&& cells, std::initializer_list<eItemType> types, RewardDatas& shown) {
    for (const RewardData& cell : cells) {
        if (!std::ranges::count(types, cell.itemType)) continue;

        auto place = std::ranges::find_if(
            shown, [&](const RewardData& one) { return one.itemType == cell.itemType && one.itemIdx == cell.itemIdx; });
        std::rotate(shown.begin(), place, place + 1);
    }
}
}

bool IsBought() { return Pass()._obscuredPayed == 1; }

ClaimState GetCellState(int step, PassRow row) {
    if (row == PassRow::Paid && !IsBought()) return ClaimState::NotBought;
    if (Pass()._obscuredStep < step) return ClaimState::NotReached;
    return IsClaimed(step, row) ? ClaimState::Claimed : ClaimState::Claimable;
}

std::optional<RewardData> RewardOf(int step, PassRow row) {
    if (step < 0 || step >= Pass().GetSeasonPassSpecCnt()) return {};

    const SeasonPassSpecData& spec = *Pass().GetSeasonPassSpecData(step);
    return row == PassRow::Free ? Utils::GetRewardData(spec.free_reward, spec.GetFreeReward())
                                : Utils::GetRewardData(spec.payed_reward, spec.GetPayedReward());
}

RewardDatas Summary() {
    RewardDatas sums;
    for (int step = 0; step < Pass().GetSeasonPassSpecCnt(); ++step) {
        for (PassRow row : {PassRow::Paid, PassRow::Free}) {
            auto reward = RewardOf(step, row);
            if (!reward || IsClaimed(step, row)) continue;

            auto same = std::ranges::find_if(sums, [&](const RewardData& sum) {
                return sum.itemType == reward->itemType && sum.itemIdx == reward->itemIdx;
            });
            if (same == sums.end())
                sums.push_back(*reward);
            else
                same->cnt += reward->cnt;
        }
    }

    using enum eItemType;
    RewardDatas shown = sums;
    MoveToFront(sums, {Cage}, shown);
    MoveToFront(sums, {Gold, Stone, EnhanceScroll, AbilityPoint}, shown);
    MoveToFront(sums, {VipPoint}, shown);
    MoveToFront(sums, {Jewel}, shown);
    MoveToFront(RewardDatas(sums.rbegin(), sums.rend()), {Eq}, shown);
    return shown;
}

void Claim(int step, PassRow row) {
    auto reward = RewardOf(step, row);
    if (!reward || GetCellState(step, row) != ClaimState::Claimable) return;

    ClaimedSteps(row).push_back(step);
    RewardDatas paid = Utils::RewardPayments(*reward, "seasonPass", "SeasonPass");
    ReportClaim(step, row);

    // VIP points have their gauge.
    if (reward->itemType != eItemType::VipPoint)
        GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("season_pass_temporary_0001"), "",
                                     paid);
}

void CheckNoti() {
    int steps = Utils::NowSeason() < 1 ? 0 : Pass().GetSeasonPassSpecCnt();
    bool waits = false;
    for (int step = 0; step < steps && !waits; ++step)
        for (PassRow row : {PassRow::Free, PassRow::Paid})
            waits = waits || (GetCellState(step, row) == ClaimState::Claimable && RewardOf(step, row));

    MainController::Instance()->SetNotification(NotificationPath::SeasonPass, waits);
}

void SeasonEndCheck() {
    int season = Utils::NowSeason(), last = Pass()._lastSeason;
    if (season >= 1 && season != last && !EndedPeriods::IsStillOn("season pass", last, season))
        Pass().ResetSeason(season);
}

bool IsChestStep(int step) { return step + 1 >= Pass().GetSeasonPassSpecCnt(); }

int ShownNeed(int step) {
    if (IsChestStep(step)) return SeasonPassInfo::GetNextNeedPointForJewelStep(Pass()._jewelStep);
    return Pass().GetSeasonPassSpecData(step)->condition;
}
}
