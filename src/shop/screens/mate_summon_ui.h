// The mileage gauge of the shop's mate boxes.
#pragma once
#include "milage_ui.h"

namespace Orvane {

class MateSummonUI : public MilageUI {
protected:
    int Current() const override;
    int Target() const override;
    // A text key, not the text itself: MilageUI passes it to SetKey once a reward is ready.
    std::string AlertOnRewardable() const override { return "ui_milage_mate_summon_enabled"; }
    Event<>& OnUpdateMilage() const override;
    void ProcessReward() override;

    // Must call MilageUI::OnEnabled, or the gauge neither hears of new points nor draws itself.
    void OnEnabled() override;

private:
    Ref<Text> descText;
    FIELDS_OF(MilageUI, descText)
};
}
