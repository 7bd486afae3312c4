// The mileage gauge of the card summons: each claim raises its level, and the next prize stands beside it.
#pragma once
#include "freak_card_mileage_reward_element.h"
#include "shop/screens/milage_ui.h"

namespace Orvane {

class UICardMilage : public MilageUI {
public:
    void UpdateView() override;

protected:
    int Current() const override;
    int Target() const override;
    std::string AlertOnRewardable() const override { return "ui_milage_monster_card_summon_enabled"; }
    Event<>& OnUpdateMilage() const override;
    void ProcessReward() override;

private:
    Ref<FreakCardMileageRewardElement> mileageRewardElement;
    Ref<Text> mileageLevelText;
    Ref<Node> _goMaxReward;
    FIELDS_OF(MilageUI, mileageRewardElement, mileageLevelText, _goMaxReward)
};
}
