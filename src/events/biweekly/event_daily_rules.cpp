/*
 * Decides how a day of the event's gifts stands, and pays it. StateOf compares a step with today's
 * and looks at its cell. HasGift and GetReward build on that answer, and GetReward marks the cell
 * before it pays.
 */
#include "event_daily_rules.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/player_data_controller.h"
#include "events/event_reward_base.h"
#include "stats/role_stat_system.h"

namespace Orvane::EventDailyRules {

DayState StateOf(int step) {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    auto* cell = event._dailyReward->GetRewardCellByStep(step);
    if (cell && cell->_isRewarded) return DayState::Claimed;

    int today = event.TodaysStep();
    // With today at 3 and nothing claimed, step 4 is Ahead, 3 is Today and 2 is Missed. A step
    // without a cell counts as Ahead, which GetReward refuses.
    if (!cell || step > today) return DayState::Ahead;
    return step == today ? DayState::Today : DayState::Missed;
}

// There are no advertisements to watch: only who is free of them gets at a missed day.
bool HasGift() {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    return HeroStat().ad_remove >= 1 ? event._dailyReward->IsExistRewardableCell()
                                     : StateOf(event.TodaysStep()) == DayState::Today;
}

void GetReward(const BiweeklyEventDailyRewardSpecData& day, const RewardData& prize) {
    if (StateOf(day.id) == DayState::Ahead) return;
    // The day is marked first and a refusal ends here, so that nothing is paid twice.
    if (!BiweeklyEventDataSet::OfPlayer()._dailyReward->SetRewardToCellList(day.id)) return;

    RewardDatas gifts{prize, {.itemType = eItemType::BiweeklyEventCurrency, .cnt = day.event_currency_count}};
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::DailyReward);
    EventRewardBase::GetAndShowRewardFromList(gifts);
    PlayerDataController::Instance()->AppendSave();
}
}
