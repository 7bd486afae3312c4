// A source of the hero's stats, such as equipment, relics or titles. It holds what it contributes, works that out anew
// when asked, and tells of a change. RoleStatSystem owns and sums them all.
#pragma once
#include "core/weapon_class.h"
#include "engine/time/event.h"
#include "stat.h"

namespace Orvane {

class StatSystem {
public:
    virtual ~StatSystem() = default;

    virtual Stat Value() const = 0;
    virtual void UpdateValue();  // a source works its value out first, then calls this
    Event<> OnUpdateValue;       // only for a change

    // What it would give with the weapon of slot 0 or 1 in hand, and what it counts for the power figure then.
    virtual Stat GetValue(int /*weaponIndex*/) const { return Value(); }
    virtual Stat GetTotalValue(int weaponIndex) const { return GetValue(weaponIndex); }
    virtual Stat ValueWith(eWeaponClass weapon) const;  // in hand, if he wears one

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
