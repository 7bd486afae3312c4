// The cell of one reward.
#pragma once
#include "engine/ui/image.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PartReward : public Component {
public:
    // tween: it pops in, with its sound and the effects of its grade. normalFx: its plain effect begins anew.
    void Init(std::shared_ptr<RewardData> data, bool tween, bool normalFx);

private:
    Ref<Image> _frame;
    FIELDS(_frame)
};
}
