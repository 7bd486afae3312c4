#include "season_event_system.h"

namespace Orvane {

void SeasonEventSystem::InitializeSystem() {
    // TODO: find the running event and register its quests.
}

void SeasonEventSystem::UpdateSystem() {
    // TODO: renew the quests when the day changes.
}
}
