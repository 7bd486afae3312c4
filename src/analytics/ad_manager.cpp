#include "ad_manager.h"

#include "engine/scene/prefab.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(AdManager)

void AdManager::ShowRewardAVIAd(const std::function<void(bool rewarded)>& closeHandler, const std::string&) {
    if (HeroStat().ad_remove < 1)
        Instance()->showAlert("local_367");
    else if (closeHandler)
        closeHandler(true);
}
}
