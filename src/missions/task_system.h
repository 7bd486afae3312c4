// Daily, weekly and permanent tasks: their calendar, their counters and their rewards.
#pragma once
#include "engine/time/event.h"
#include "engine/time/task.h"

namespace Orvane {

class TaskSystem : public std::enable_shared_from_this<TaskSystem> {
public:
    Task<> InitializeSystem();
    Task<> UpdateSystem();  // every second

    // Deeds that are counted, each with its amount
    Event<int> OnEquipmentAcquisitionCountAdded, OnDungeonEnterCountAdded;
    Event<int> OnNormalMonsterKillCountAdded, OnBeastKillCountAdded;  // a boss counts as both
    Event<int> OnReinforceValueAdded, OnReturnCountAdded, OnRushCountAdded;
    Event<int> OnPurificationCountAdded;  // mate boxes opened

private:
    Subscription _onEquipmentAdded;
};
}
