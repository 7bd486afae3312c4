// Expeditions: mates are sent away for a while and come back with rewards.
#pragma once

namespace Orvane {

class MateTaskSystem {
public:
    void InitializeSystem();
    void OnResume();
    static void UpdateNotifications();  // red dots
};
}
