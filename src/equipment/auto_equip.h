// Auto-equip: the best piece for every slot, by grade, then by level, then by stars. A hand keeps its class of weapon,
// and an empty one takes a class that the other does not hold.
#pragma once
#include "engine/time/task.h"

namespace Orvane {

bool AutoEqCheck();  // whether it would change something
Task<> AutoEquip();
void PutOutDots();  // of all pieces that are no better than what is worn, once the player has dressed
}
