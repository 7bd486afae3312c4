#include "claimable_reward.h"

namespace Orvane {
COMPONENT(ClaimableReward)

void ClaimableReward::Show(const std::optional<RewardData>& reward) {
    GetNode().SetActive(reward.has_value());
    if (reward) _reward->Init(*reward);
}

void ClaimableReward::SetState(ClaimState state) {
    _state = state;
    _selection->SetActive(state == ClaimState::Claimable);
    for (size_t look = 0; look < _goRoot.size(); ++look) _goRoot[look]->SetActive(look == size_t(state));
}
}
