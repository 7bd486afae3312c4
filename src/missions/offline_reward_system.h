// Offline rewards: what the hero earns while nobody plays.
#pragma once
#include "engine/time/task.h"

namespace Orvane {

class OfflineRewardSystem : public std::enable_shared_from_this<OfflineRewardSystem> {
public:
    Task<> InitializeSystem();        // for the time since the last run; needs the hero's stats
    Task<> UpdateSystem(bool force);  // every second
    Task<> OnLeave();
    Task<> OnResume();
};
}
