// The set bonus of equipment: a hero who wears all six kinds gets the bonuses up to the grade of the poorest piece.
#pragma once
#include "stat_system.h"

namespace Orvane {

class EquipmentBuffSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
    Stat GetValue(int weaponIndex) const override;  // both weapons count, whichever is in hand
    static int Grade();                             // 0 for a set that is not complete
};
}
