// The cell of one place of an expedition: the grade and the region that its mate must have.
#pragma once
#include "engine/ui/image.h"

namespace Orvane {

struct MateCondition;

class MateTaskConditionSlot : public Component {
public:
    void SetConditionData(MateCondition condition);
    void SetAlert(bool on) { alertIcon->SetActive(on); }  // nobody fits

private:
    Ref<Image> gradeIcon, areaIcon, bg;
    Ref<Node> alertIcon;
    FIELDS(gradeIcon, areaIcon, bg, alertIcon)
};
}
