// One reward of a step of the step-up package. Where it is a choice, arrows page through the kinds of equipment.
#pragma once
#include "engine/ui/button.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PartReward;

class PackageElementStepUp : public Component {
public:
    void SetRewards(RewardDatas choices, bool isBonus);   // without any it hides
    bool Selected() const { return rewards.size() > 1; }  // it offers a choice
    int Page() const { return page; }

protected:
    void OnCreated() override;

private:
    void Turn(int pages);
    void UpdateView();

    RewardDatas rewards;
    int page = 0;

    Ref<PartReward> cell;
    Ref<Text> _txtKind;
    Ref<Node> bonusTag;
    Ref<Button> buttonLeft, buttonRight;
    FIELDS(cell, _txtKind, bonusTag, buttonLeft, buttonRight)
};
}
