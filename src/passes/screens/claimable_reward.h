// A reward that the player claims by pressing it: the reward's cell under the marks of its state.
#pragma once
#include "engine/ui/button.h"
#include "passes/claim_state.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class ClaimableReward : public Button {
public:
    void Show(const std::optional<RewardData>& reward);  // none leaves its place empty
    void SetState(ClaimState state);
    ClaimState State() const { return _state; }

private:
    ClaimState _state = ClaimState::NotReached;

    Ref<PartReward> _reward;
    Ref<Node> _selection;
    std::vector<Ref<Node>> _goRoot;  // by state
    FIELDS_OF(Button, _reward, _selection, _goRoot)
};
}
