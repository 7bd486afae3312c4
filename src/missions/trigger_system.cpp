#include "trigger_system.h"

namespace Orvane {

void TriggerSystem::InitializeSystem() {
    // TODO: enrol a trigger for each row of the trigger table.
}
}
