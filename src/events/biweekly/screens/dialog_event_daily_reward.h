// The gifts tab of the biweekly event: a calendar of its days.
#pragma once
#include "dialog_event_daily_reward_part.h"
#include "dialog_event_view_base.h"

namespace Orvane {

class DialogEventDailyReward : public DialogEventViewBase {
public:
    void RefreshUI() override;
    void UpdateLeftTime() override;

private:
    int _shownDay = 0;

    std::vector<Ref<DialogEventDailyRewardPart>> _cellArray;
    FIELDS(_cellArray)
};
}
