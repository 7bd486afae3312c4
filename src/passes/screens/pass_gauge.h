// The gauge of a pass: numbered steps, and after them a chest. It says what has earned the points.
#pragma once
#include "point_gauge.h"

namespace Orvane {

class PassGauge : public PointGauge {
protected:
    void OnGain(const Gain& gain) override;
    void ShowStep(int number);  // on the way from it to the next
    void ShowChest(int reward);

    Ref<Text> taskText, jewelText;
    Ref<Node> showOnMax;
    FIELDS_OF(PointGauge, taskText, jewelText, showOnMax)
};
}
