// A step of the season pass: its number between the free reward and the paid one, and the way on to the next.
#pragma once
#include "claimable_reward.h"
#include "passes/season_pass_rules.h"

namespace Orvane {

class PartStepSeason : public Component {
public:
    void Init(int step);
    void RefreshState();

protected:
    void OnCreated() override;

private:
    void OnClickCell(PassRow row);

    int _idx = 0;

    Ref<Text> _txt;
    Ref<Node> _goOn, _goOff, _way;
    Ref<Image> _progress;
    Ref<ClaimableReward> _freeCell, _paidCell;
    FIELDS(_txt, _goOn, _goOff, _way, _progress, _freeCell, _paidCell)
};
}
