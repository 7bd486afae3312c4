#include "task_system.h"

namespace Orvane {

Task<> TaskSystem::InitializeSystem() {
    // TODO: build the calendar and the indexes, renew the tasks and register their counters.
    co_return;
}

Task<> TaskSystem::UpdateSystem() {
    // TODO: renew the tasks of a day or a week that is over.
    co_return;
}
}
