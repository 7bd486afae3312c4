#include "daily_reward.h"

#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

DateTime DailyReward::LastClaim() const {
    return Utils::TryConvertStringToDateTime(_rewardEndTime).value_or(DateTime());
}

bool DailyReward::IsReward() const { return !Utils::IsSameDay(LastClaim(), Timer::Time()); }

void DailyReward::UpdateLastReceivedTime() {
    DateTime now = Timer::Time();
    bool isNextDay = Utils::IsSameDay(LastClaim() + std::chrono::days(1), now);
    _successionDays = isNextDay ? _successionDays + 1 : 1;
    _rewardEndTime = Utils::ConvertDateTimeToString(now);
    _rewardEndDateTime = now;
    ++_rewardStep;
    PlayerDataController::Instance()->OnDailyReward.Raise(_rewardStep, _successionDays);
}
}
