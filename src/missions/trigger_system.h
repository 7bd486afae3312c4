// Triggers: the events of the game that start a dialogue.
#pragma once

namespace Orvane {

class TriggerSystem {
public:
    void InitializeSystem();
};
}
