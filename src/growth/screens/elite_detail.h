// The detail panel of the mastery page: what the chosen node gives now and at its next level, and whether it can rise.
#pragma once
#include "part_elite.h"

namespace Orvane {

class EliteDetail : public Component {
public:
    void Init(const PartElite& cell, int64_t freePoints);
    void RefreshText();

    Ref<Button> _goLevelUpBtn;  // for the page to listen to

private:
    Ref<PartElite> _cell;  // a copy of the chosen one
    Ref<Text> _txtName, _txtDesc, _txtNextDesc;
    Ref<Node> _next;                          // the line of the next level
    Ref<Node> _goMaxLv, _goNo, _goNeedLevel;  // in the button's place: at its end, no point left, not reached yet
    FIELDS(_goLevelUpBtn, _cell, _txtName, _txtDesc, _txtNextDesc, _next, _goMaxLv, _goNo, _goNeedLevel)
};
}
