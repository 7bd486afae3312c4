#include "mission_system.h"

namespace Orvane {

Task<> MissionSystem::InitializeSystem() {
    // TODO: build the current mission and bind it to its counter.
    co_return;
}
}
