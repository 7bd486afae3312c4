#include "fx_reward_ss.h"

#include "battle/orv_pool.h"
#include "engine/ui/motions.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {
COMPONENT(FXRewardSS)

namespace {
constexpr float showSeconds = 4;
constexpr float popSeconds = .35f, cellScale = 1.6f;
}

void FXRewardSS::Init(std::shared_ptr<RewardData> reward) {
    constexpr bool tween = false, normalFx = false;
    _cell->Init(std::move(reward), tween, normalFx);

    _cell->GetNode().SetScale(0);
    ScaleTo(_cell->GetNode(), cellScale, popSeconds).Ease(Ease::OutBack).Real();

    After(showSeconds, [this] { Close(); }).Of(*this);
    GetNode().SetActive(true);
}

void FXRewardSS::Close() { ORVPool::PushToPool(GetNode()); }
}
