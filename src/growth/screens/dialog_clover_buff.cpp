#include "dialog_clover_buff.h"

#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(DialogCloverBuff)

void DialogCloverBuff::OnCreated() {
    for (int slot = 0; slot < std::ssize(_cells); ++slot) _cells[slot]->Init(slot);
}

void DialogCloverBuff::OnEnabled() {
    bool isFreeOfAdverts = HeroStat().ad_remove != 0;
    _goBubble[0]->SetActive(!isFreeOfAdverts);
    _goBubble[1]->SetActive(isFreeOfAdverts);
}
}
