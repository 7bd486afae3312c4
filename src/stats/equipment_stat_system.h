// Stats from equipment: one weapon, the five other pieces, and what the smith has released.
#pragma once
#include "stat_system.h"

namespace Orvane {

class EquipmentStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
    Stat GetValue(int weaponIndex) const override;       // throws for another slot than 0 and 1
    Stat GetTotalValue(int weaponIndex) const override;  // with both weapons
};
}
