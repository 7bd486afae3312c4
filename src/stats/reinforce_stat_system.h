// Stats from training. In the master dungeon it counts for nothing.
#pragma once
#include "stat_system.h"

namespace Orvane {

class ReinforceStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
