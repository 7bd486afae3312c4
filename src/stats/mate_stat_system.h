// Stats from the mates at the hero's side.
#pragma once
#include "stat_system.h"

namespace Orvane {

class MateStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
    static Stat ValueOf(int presetId);  // with the mates of that preset
};
}
