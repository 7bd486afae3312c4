#include "season_event_system.h"

#include "data/save/player_data_controller.h"

namespace Orvane {

void SeasonEventSystem::InitializeSystem() {
    _onEquipmentAdded = PlayerDataController::Instance()->OnEquipmentAdded.Subscribe(
        [this](const EquipmentItem*) { OnEquipmentAcquisitionCountAdded.Raise(1); });

    // TODO: find the running event and register its quests.
}

void SeasonEventSystem::UpdateSystem() {
    // TODO: renew the quests when the day changes.
}
}
