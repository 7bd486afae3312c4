// The gauge of a pass: numbered steps, and after them a chest. It says what has earned the points.
#pragma once
#include "point_gauge.h"

namespace Orvane {

class PassGauge : public PointGauge {
protected:
    // Called before and after each gain. `deed` is the text for what has earned it, with a place for the amount.
    void ShowGainFor(const std::string& deed, int amount);
    void ShowStep(int number);  // on the way from it to the next
    void ShowChest(int reward);

    Ref<Text> taskText, jewelText;
    Ref<Node> showOnMax;
    FIELDS_OF(PointGauge, taskText, jewelText, showOnMax)

private:
    // Several gains may wait until there is room. They are shown as one, which has no name if their deeds differ.
    std::string _deed;
    int _amount = 0;
    std::optional<Standing> _heard;  // at the last call
};
}
