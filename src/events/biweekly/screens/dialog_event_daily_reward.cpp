/*
 * Fills the calendar's cells from the reward rows of the running event, and fills them again when
 * the hub's tick finds that the event's day has changed.
 */
#include "dialog_event_daily_reward.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
COMPONENT(DialogEventDailyReward)

void DialogEventDailyReward::RefreshUI() {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    _shownDay = event.TodaysStep();

    auto days = SpecDataController::Instance()->GetBiweeklyEventDailyRewardSpecsByEventId(event._eventId);
    if (days.empty()) return LogError("Spec Data length is 0 in biweekly event daily reward. please check!");
    // The cells ask for the state of their day, so the saved list has to exist before they are
    // initialized.
    if (event._dailyReward->_rewardCellList.empty()) event._dailyReward->InitializeRewardCellList();

    // Cells beyond the last row get null and hide themselves.
    for (size_t i = 0; i < _cellArray.size(); ++i) _cellArray[i]->Initialize(i < days.size() ? days[i] : nullptr);
}

void DialogEventDailyReward::UpdateLeftTime() {
    if (_shownDay != BiweeklyEventDataSet::OfPlayer().TodaysStep()) RefreshUI();
}
}
