// The panel that lays out a new board around a grand prize of the player's choice: free when the old one is used up,
// for an advertisement before that.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/tabs.h"
#include "events/biweekly/event_board_rules.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class DialogEventGameBillboardReset : public Component {
public:
    void Open();

protected:
    void OnCreated() override;

private:
    void ChangeItemButtonClick(eBiweeklyEventGrandRewardType choice);
    void ResetButtonClick();
    void ResetBillboard();
    void CloseButtonClick() { GetNode().SetActive(false); }

    std::optional<EventBoardRules::GrandPrize> _curGrand;

    std::vector<Ref<Tab>> _changeButtonList;  // in the order of eBiweeklyEventGrandRewardType
    Ref<PartReward> _grandIcon;
    Ref<Button> _buttonReset_Ad, _buttonReset_Common, _close;
    Ref<Node> _warning;  // of the prizes that are still on the board
    FIELDS(_changeButtonList, _grandIcon, _buttonReset_Ad, _buttonReset_Common, _close, _warning)
};
}
