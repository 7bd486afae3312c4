#include "ad_manager.h"

#include "engine/scene/prefab.h"

namespace Orvane {
COMPONENT(AdManager)

void AdManager::ShowRewardAVIAd(const std::function<void(bool rewarded)>& closeHandler, const std::string&) {
    auto gate = Instance();
    if (!gate) return;
    if (!gate->isFreeOfAds())
        gate->showAlert("local_367");
    else if (closeHandler)
        closeHandler(true);
}
}
