// One step on the ladder of the event's pass: its number between its free and its paid reward.
#pragma once
#include "events/biweekly/event_pass_rules.h"
#include "passes/screens/claimable_reward.h"

namespace Orvane {

class DialogEventPassStep : public Component {
public:
    void Initialize(const BiweeklyEventPassSpecData& specData, bool isLast);

protected:
    void OnCreated() override;

private:
    void OnRewardButtonClicked(EventPassRules::Side side);

    BiweeklyEventPassSpecData _specData;

    Ref<ClaimableReward> _freeCell, _payedCell;
    Ref<Node> _iconBGOn, _way;  // the way to the next step
    Ref<Image> _stepSlider;
    Ref<Text> _textStep;
    FIELDS(_freeCell, _payedCell, _iconBGOn, _way, _stepSlider, _textStep)
};
}
