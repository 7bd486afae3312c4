// Levels of equipment: one is paid with equipment stones, and for gems all of them are paid back.
#pragma once
#include "data/save/equipment/equipment_item.h"

namespace Orvane::EquipmentLevels {

enum class Outcome { Done, NothingToDo, TooDear };  // only the first has changed anything

Outcome TryLevelUp(EquipmentItem& piece);
Outcome TryReset(EquipmentItem& piece);
uint64_t ResetPrice();  // gems
}
