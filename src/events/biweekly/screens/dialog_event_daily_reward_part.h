// One day of the event's gifts: its date, its prize and its currency. A press takes them.
#pragma once
#include "data/tables/event_rows.h"
#include "engine/ui/button.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class DialogEventDailyRewardPart : public Button {
public:
    void Initialize(const BiweeklyEventDailyRewardSpecData* specData);  // hidden without a row

protected:
    void OnCreated() override;

private:
    void UpdateDate();
    void OnRewardButtonClicked();

    BiweeklyEventDailyRewardSpecData _specData;

    Ref<PartReward> _cellReward;
    Ref<Text> textEventCurrency, _textDate;
    Ref<Node> _iconCheck, _iconAdAble;
    std::vector<Ref<Node>> _iconToday;
    FIELDS_OF(Button, _cellReward, textEventCurrency, _textDate, _iconCheck, _iconAdAble, _iconToday)
};
}
