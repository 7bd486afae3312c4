// The season event: its calendar, its quests and their rewards.
#pragma once

namespace Orvane {

class SeasonEventSystem {
public:
    void InitializeSystem();
    void UpdateSystem();  // every second
};
}
