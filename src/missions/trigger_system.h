// Triggers: the moments of the game at which the hero says a line or a dialogue begins, as the trigger table has them.
#pragma once
#include <deque>

#include "trigger.h"

namespace Orvane {

class TriggerSystem {
public:
    void InitializeSystem();
    Trigger& ParseSpecData(const TriggerSpecData& data);  // rows of one event fire in the order in which they came

private:
    std::deque<Trigger> _triggers;  // each stays in its place, where the bus finds it
};
}
