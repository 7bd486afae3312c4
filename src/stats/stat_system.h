// A source of the hero's stats, such as equipment, relics or titles. It holds what it contributes, works that out anew
// when asked, and tells of a change. RoleStatSystem owns and sums them all.
#pragma once
#include "engine/time/event.h"
#include "stat.h"

namespace Orvane {

class StatSystem {
public:
    virtual ~StatSystem() = default;

    virtual Stat Value() const = 0;
    virtual void UpdateValue();  // a source works its value out first, then calls this
    Event<> OnUpdateValue;       // only for a change

    Stat LastValue;          // as the last update saw it
    bool DirtyFlag = false;  // the last update found a change
};

// One that keeps its value.
class UnitStatSystem : public StatSystem {
public:
    Stat Value() const override { return value; }

    Stat value;
};
}
