// Stats from the buffs and pick-ups that are on the hero right now.
#pragma once
#include "stat_system.h"

namespace Orvane {

class BuffStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
