// The hero's stats: the base values and the sum of all sources. A door: every layer may include it.
#pragma once
#include "stat_system.h"

namespace Orvane {

class RoleStatSystem : public UnitStatSystem {
public:
    const Stat& CachedValue() const { return _cachedValue; }  // what the battle reads
    void SetCachedValue(const Stat& stat) { _cachedValue = stat; }
    void UpdateCachedValue(bool isForceUpdate);
    void UpdateSystem();

private:
    Stat _cachedValue;
};

const Stat& HeroStat();  // the cached value; all zero while there is no game
}
