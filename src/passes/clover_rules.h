// The clovers' rules: they are switched on, run down and rise. Which are on, and what they give: CloverStatSystem.
#pragma once
#include "data/tables/collection_rows.h"

namespace Orvane::CloverRules {

const CloverSpecData* RowOf(CloverSlot slot);  // of its level
float GetEndTimePer(CloverSlot slot);          // the share of its time that is left
float ExpShare(CloverSlot slot);               // of the way to its next level

void Activate(CloverSlot slot);
void LevelUp(CloverSlot slot);  // by one, if its experience is enough
void CountDownOneSecond();

// The choice stays while the fifth clover is off.
void ChangeGameSpeed(int addIdx);
float ChosenGameSpeed();
bool CanGoSlower();
bool CanGoFaster();
}
