// Stats from the mates at the hero's side. They count for the power figure and the preview only.
#pragma once
#include "stat_system.h"

namespace Orvane {

class MateStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
