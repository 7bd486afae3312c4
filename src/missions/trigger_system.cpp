#include "trigger_system.h"

#include "data/tables/spec_data_controller.h"

namespace Orvane {

void TriggerSystem::InitializeSystem() {
    for (const TriggerSpecData& row : SpecDataController::Instance()->GetTriggerSpecDatas()) ParseSpecData(row);
}

Trigger& TriggerSystem::ParseSpecData(const TriggerSpecData& data) {
    Trigger& trigger = _triggers.emplace_back();
    trigger.Enroll(data);
    return trigger;
}
}
