#include "ad_manager.h"

#include "data/save/player_data_controller.h"
#include "engine/scene/prefab.h"

namespace Orvane {
COMPONENT(AdManager)

void AdManager::ShowRewardAVIAd(const std::function<void(bool rewarded)>& closeHandler, const std::string&) {
    auto player = PlayerDataController::Instance();
    if (!player || player->heroStat().ad_remove < 1)
        Instance()->showAlert("local_367");
    else if (closeHandler)
        closeHandler(true);
}
}
