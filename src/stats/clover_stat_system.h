// Stats from the clovers that are active, their experience, and the game speed that the fifth one allows.
#pragma once
#include "stat_system.h"

namespace Orvane {

class CloverStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};

constexpr int speedClover = 4;  // the last slot: it is active while the four before it are

namespace Utils {
bool IsCloverActive(int slot);         // all are, for a player who is free of advertisements
void CloverAddExp(int exp);            // to each that is active
bool CloverLevelUpCheck(int slotIdx);  // its experience is enough for a higher level
float GetTimeScaleGameSpeed();         // the speed that the player has chosen, or 1
}
}
