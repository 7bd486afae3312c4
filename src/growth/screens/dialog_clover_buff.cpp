#include "dialog_clover_buff.h"

#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(DialogCloverBuff)

void DialogCloverBuff::OnEnabled() {
    bool isFreeOfAdverts = HeroStat().ad_remove != 0;
    _goBubble[0]->SetActive(!isFreeOfAdverts);
    _goBubble[1]->SetActive(isFreeOfAdverts);
}
}
