// A stat row of the upgrade dialog: before and after where the step changes it, and a tag where it is new.
#pragma once
#include "freak_card_stat_rect.h"

namespace Orvane {

class CardStatChange : public Component {
public:
    void Show(const CardStat& current, const CardStat& next);  // hidden if neither exists

private:
    Ref<FreakCardStatRect> statCurrent, statNext;
    Ref<Node> _arrow, newStatTag;
    FIELDS(statCurrent, statNext, _arrow, newStatTag)
};
}
