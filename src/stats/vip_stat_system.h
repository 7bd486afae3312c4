// Stats from every VIP level that the player has reached, once VIP is open.
#pragma once
#include "stat_system.h"

namespace Orvane {

class VipStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};
}
