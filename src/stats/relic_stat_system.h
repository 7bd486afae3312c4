// Stats from relics. Their other effects are read where they act.
#pragma once
#include "stat_system.h"

namespace Orvane {

class RelicStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
    Stat GetValue(int weaponIndex) const override;  // some grow with the weapon's grade or level
};
}
