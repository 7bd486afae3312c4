#include "buff_stat_system.h"

#include "role_stat_system.h"

namespace Orvane {

void BuffStatSystem::UpdateValue() {
    value = {};
    // TODO: read the hero's FXEntity.
    StatSystem::UpdateValue();
}
}
