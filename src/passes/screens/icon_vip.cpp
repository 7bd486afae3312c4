#include "icon_vip.h"

#include "passes/vip_rules.h"

namespace Orvane {
COMPONENT(IconVip)

void IconVip::OnMade() {
    if (_vip >= 0) Init(_vip);
}

void IconVip::Init(int vip) {
    constexpr int levelsInLook = 5;
    _txtVip->Set(std::to_string(vip));
    for (int look = 0; look < std::ssize(_goIcon); ++look) _goIcon[look]->SetActive(look == vip / levelsInLook);
}

void IconVip::ShowMax() {
    Init(VipRules::HighestLevel);
    _txtVip->Set("Max");
}
}
