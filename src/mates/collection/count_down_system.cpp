#include "count_down_system.h"

namespace Orvane {

void CountDownSystem::UpdateSystem() {
    // TODO: advance both purification slots, with their red dots and reminders.
}
}
