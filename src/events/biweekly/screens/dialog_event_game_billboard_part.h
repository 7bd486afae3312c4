// One cell of the event's board: its prize, a mark once it is drawn, and the light that passes over it.
#pragma once
#include "engine/scene/prefab.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class DialogEventGameBillboardPart : public Component {
public:
    void Initialize(const std::optional<RewardData>& prize, bool isAlreadyRewarded);  // hidden without a prize
    void SellectCell(float duration) { Light(0, 1, duration); }
    void UnSellectCell(float duration) { Light(1, 0, duration); }
    void PlayRewardFx();

private:
    void Light(float from, float to, float duration);

    Tween _light, _pop;

    Ref<PartReward> _cellReward;
    Ref<Node> _iconCheck;
    Ref<Group> _borderSellect;
    Ref<EffectView> _fxReward;
    FIELDS(_cellReward, _iconCheck, _borderSellect, _fxReward)
};
}
