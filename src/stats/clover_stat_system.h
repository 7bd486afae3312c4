// Stats from the clovers that are active, their experience, and the game speed that the fifth one allows.
#pragma once
#include "data/tables/collection_rows.h"
#include "stat_system.h"

namespace Orvane {

class CloverStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;
};

namespace Utils {
// The game speed is active while the four other clovers are.
bool IsCloverActive(CloverSlot slot);         // all are, for a player who is free of advertisements
void CloverAddExp(int exp);                   // to each that is active
bool CloverLevelUpCheck(CloverSlot slotIdx);  // its experience is enough for a higher level
float GetTimeScaleGameSpeed();                // the speed that the player has chosen, or 1
}
}
