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

void FXRewardSS::Init(const RewardData& reward) {
    _cell->Init(reward);
    _cell->SetCount("");  // a celebration is for a single one

    _cell->GetNode().SetScale(0);
    ScaleTo(_cell->GetNode(), cellScale, popSeconds).Ease(Ease::OutBack).Real();

    After(showSeconds,
          [this] {
              Touches::Get().Startle(*GetNode().Parent());  // whose keys it has hidden
              Close();
          })
        .Real()
        .Of(*this);
    GetNode().SetActive(true);
    Touches::Get().Startle(GetNode());
}

void FXRewardSS::Close() { ORVPool::PushToPool(GetNode()); }
}
