/*
 * Shows one day's gift and lets the player take it. Initialize keeps a copy of the row and sets
 * the marks by the day's state, and a press uses that copy. Today's gift is granted directly, a
 * missed one after an advertisement, and in other states a press does nothing.
 */
#include "dialog_event_daily_reward_part.h"

#include "analytics/ad_manager.h"
#include "core/dates.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "events/biweekly/event_daily_rules.h"
#include "events/event_reward_base.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogEventDailyRewardPart)

using EventDailyRules::DayState;

void DialogEventDailyRewardPart::OnCreated() {
    Button::OnCreated();
    OnClick([this] { OnRewardButtonClicked(); });
}

void DialogEventDailyRewardPart::Initialize(const BiweeklyEventDailyRewardSpecData* specData) {
    // A missing row and a reward that can't be created both end as nullopt, and either one hides
    // the cell.
    auto prize = specData ? EventRewardBase::CreateRewardDataByString(specData->reward_type, specData->reward_count)
                          : std::nullopt;
    GetNode().SetActive(prize.has_value());
    if (!prize) return;

    _specData = *specData;
    DayState state = EventDailyRules::StateOf(_specData.id);
    _iconCheck->SetActive(state == DayState::Claimed);
    _iconAdAble->SetActive(state == DayState::Missed);
    for (const auto& mark : _iconToday) mark->SetActive(state == DayState::Today);

    _cellReward->Init(*prize);
    _cellReward->SetDayUI(_specData.id, _specData.id == BiweeklyEventDataSet::OfPlayer().TodaysStep());
    textEventCurrency->Set("+" + Utils::GetThousandCommaText(_specData.event_currency_count));
    UpdateDate();
}

void DialogEventDailyRewardPart::UpdateDate() {
    DateTime start = Utils::ConvertStringToDateTime(BiweeklyEventDataSet::OfPlayer().EventSpecData()->event_start);
    // Day 1 is the start date itself, so day 3 falls two days after it.
    _textDate->Set(Utils::GetMonthAndDayText(start + std::chrono::days(_specData.id - 1)));
}

void DialogEventDailyRewardPart::OnRewardButtonClicked() {
    // Asked anew at the press, since the state may have changed after the cell was drawn.
    DayState state = EventDailyRules::StateOf(_specData.id);
    if (state == DayState::Today) return EventDailyRules::GetReward(_specData, _cellReward->Data());
    if (state != DayState::Missed) return;

    // Day and prize are captured by value, so the advertisement pays for the day that was pressed
    // even if the cell has been filled anew meanwhile.
    AdManager::WatchFor("BiweeklyEvent_DailyReward",
                        [day = _specData, prize = _cellReward->Data()] { EventDailyRules::GetReward(day, prize); });
}
}
