// A part of the running game that moves on by itself: missions, expeditions, events. The root owns one of each,
// prepares them in a fixed order when the save is there, and then calls them again and again.
#pragma once
#include "engine/time/task.h"

namespace Orvane {

struct GameSystem {
    virtual ~GameSystem() = default;
    virtual Task<> InitializeSystem() { co_return; }
    virtual Task<> UpdateSystem() { co_return; }
};
}
