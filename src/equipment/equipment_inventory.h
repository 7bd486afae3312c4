// The player's equipment, and what of it the hero wears.
#pragma once
#include "inventory.h"

namespace Orvane {

struct EquipmentInventory : Inventory<EquipmentItem> {
    FIELDS_OF(Inventory<EquipmentItem>)
};
}
