// The auto-upgrade key of the equipment screens: merges what the shown page allows, and shows what came of it.
#pragma once
#include "data/save/equipment/equipment_item.h"

namespace Orvane {

enum class GradeReveal { AtOnce, Teasing };  // of the cells that show the results

// eWeaponClass::None stands for all classes. False: there was nothing to merge, and the player was told.
bool ProcessClickAutoUpgrade(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass,
                             GradeReveal reveal = GradeReveal::AtOnce);
}
