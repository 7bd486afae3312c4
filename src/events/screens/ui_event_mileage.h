// The season event's mileage gauge: its packages fill it, and a full one is traded for dice.
#pragma once
#include "shop/screens/milage_ui.h"

namespace Orvane {

class UIEventMileage : public MilageUI {
public:
    void UpdateView() override;

protected:
    int Current() const override;
    int Target() const override;
    std::string AlertOnRewardable() const override { return "season_event_mileage_full_desc"; }
    Event<>& OnUpdateMilage() const override;
    void ProcessReward() override;

private:
    Ref<Text> textMileageNeedAmount, textMileageRewardAmount, textRewardDiceAmount;
    Ref<Text> descText;  // in the popup
    FIELDS_OF(MilageUI, textMileageNeedAmount, textMileageRewardAmount, textRewardDiceAmount, descText)
};
}
