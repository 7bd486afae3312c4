// Stats from the mastery tree. Its other nodes are read where they act.
#pragma once
#include "stat_system.h"

namespace Orvane {

class EliteStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
