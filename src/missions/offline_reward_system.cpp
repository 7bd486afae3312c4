#include "offline_reward_system.h"

namespace Orvane {

Task<> OfflineRewardSystem::InitializeSystem() {
    // TODO: cancel the reminders and offer the reward for the time away.
    co_return;
}

Task<> OfflineRewardSystem::UpdateSystem(bool) {
    // TODO: move the last-seen time and schedule the reminders.
    co_return;
}

Task<> OfflineRewardSystem::OnLeave() {
    // TODO: move the last-seen time at once.
    co_return;
}

Task<> OfflineRewardSystem::OnResume() {
    // TODO: offer the reward for the time away.
    co_return;
}
}
