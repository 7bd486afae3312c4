#include "stat_system.h"

#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

void StatSystem::UpdateValue() {
    if (LastValue != Value()) OnUpdateValue.Raise();
    DirtyFlag = LastValue != Value();
    LastValue = Value();
}

Stat StatSystem::ValueWith(eWeaponClass weapon) const {
    return GetValue(PlayerDataController::Instance()->GetEquipmentInventory().HandFor(weapon));
}
}
