// Stats from weapon proficiency: one for each class of weapon, whichever is in hand.
#pragma once
#include "stat_system.h"

namespace Orvane {

class WeaponProficiencyStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
