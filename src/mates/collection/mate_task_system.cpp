#include "mate_task_system.h"

namespace Orvane {

void MateTaskSystem::InitializeSystem() {
    // TODO: build the tables of expeditions and draw those of the day.
}

void MateTaskSystem::OnResume() {
    // TODO: catch up with the time away.
}

void MateTaskSystem::UpdateNotifications() {
    // TODO: light the dots for expeditions that wait and for those that are back.
}
}
