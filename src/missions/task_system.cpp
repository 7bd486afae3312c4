#include "task_system.h"

#include "data/save/player_data_controller.h"

namespace Orvane {

Task<> TaskSystem::InitializeSystem() {
    _onEquipmentAdded = PlayerDataController::Instance()->OnEquipmentAdded.Subscribe(
        [this](const EquipmentItem*) { OnEquipmentAcquisitionCountAdded.Raise(1); });

    // TODO: build the calendar and the indexes, renew the tasks and register their counters.
    co_return;
}

Task<> TaskSystem::UpdateSystem() {
    // TODO: renew the tasks of a day or a week that is over.
    co_return;
}
}
