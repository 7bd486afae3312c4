#include "role_stat_system.h"

#include "core/main_controller.h"

namespace Orvane {

void RoleStatSystem::UpdateCachedValue(bool) {
    // TODO: sum the sources when one of them has changed.
}

void RoleStatSystem::UpdateSystem() {
    // TODO: update the sources one after the other.
}

const Stat& HeroStat() {
    auto main = MainController::Instance();
    return main ? main->GetRoleStatSystem().CachedValue() : Stat::zero;
}
}
