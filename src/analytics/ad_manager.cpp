/*
 * Decides on the spot whether a reward is granted, from the stat ad_remove; WatchFor wraps the
 * same gate for callers with only a reward to give.
 */
#include "ad_manager.h"

#include "engine/scene/prefab.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(AdManager)

void AdManager::ShowRewardAVIAd(const std::function<void(bool rewarded)>& closeHandler, const std::string&) {
    // A refusal shows its own alert and does not call closeHandler.
    if (HeroStat().ad_remove < 1)
        GameUIController::ShowAlert("local_367");
    else if (closeHandler)
        closeHandler(/*rewarded=*/true);
}

void AdManager::WatchFor(const std::string& where, std::function<void()> reward) {
    auto onClosed = [reward = std::move(reward)](bool rewarded) {
        if (!rewarded) return GameUIController::ShowAlert("shop_reward_fail");
        reward();
    };
    ShowRewardAVIAd(onClosed, where);
}
}
