// The event's daily gifts: which of them are taken.
#include "biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {

void BiweeklyEventdailyRewardData::InitializeRewardCellList() {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    _rewardCellList.clear();
    for (auto* row : SpecDataController::Instance()->GetBiweeklyEventDailyRewardSpecsByEventId(eventId))
        _rewardCellList.push_back(std::make_shared<BiweeklyEventdailyRewardCellData>(row->id));
    if (_rewardCellList.empty()) LogError("There's empty spec data for InitializeRewardCellList().");
}

BiweeklyEventdailyRewardCellData* BiweeklyEventdailyRewardData::GetRewardCellByStep(int step) const {
    auto cell = std::ranges::find(_rewardCellList, step, &BiweeklyEventdailyRewardCellData::_step);
    return cell == _rewardCellList.end() ? nullptr : cell->get();
}

bool BiweeklyEventdailyRewardData::SetRewardToCellList(int step) {
    auto* cell = GetRewardCellByStep(step);
    return cell && !std::exchange(cell->_isRewarded, 1);
}

bool BiweeklyEventdailyRewardData::IsExistRewardableCell() const {
    int today = BiweeklyEventDataSet::OfPlayer().TodaysStep();
    return std::ranges::any_of(_rewardCellList,
                               [&](const auto& cell) { return !cell->_isRewarded && cell->_step <= today; });
}
}
