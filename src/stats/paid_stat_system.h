// Stats from purchases: more gold while the grow-up package runs.
#pragma once
#include "stat_system.h"

namespace Orvane {

class PaidStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
