// Selling equipment for gold.
#pragma once
#include "data/save/equipment/equipment_inventory.h"

namespace Orvane {

// Gives the gold that was paid. Pieces that are gone already, or that a preset holds, are passed over.
uint64_t SellEquipment(const std::vector<EquipmentInventory::Item>& pieces);
}
