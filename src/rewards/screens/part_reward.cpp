#include "part_reward.h"

#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(PartReward)

void PartReward::Init(std::shared_ptr<RewardData> data, bool, bool) {
    _frame->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(std::max(1, data->grade)));
    // TODO: show the reward's icon, count and tag, and play its effects.
}
}
