// The season event: its calendar, its quests and their rewards.
#pragma once
#include "engine/time/event.h"

namespace Orvane {

class SeasonEventSystem {
public:
    void InitializeSystem();
    void UpdateSystem();  // every second

    // Deeds that are counted, each with its amount
    Event<int> OnEquipmentAcquisitionCountAdded, OnDungeonEnterCountAdded;
    Event<int> OnNormalMonsterKillCountAdded, OnBeastKillCountAdded;  // a boss counts as both
    Event<int> OnReinforceValueAdded, OnReturnCountAdded, OnRushCountAdded;
    Event<int> OnPurificationCountAdded;  // mate boxes opened

private:
    Subscription _onEquipmentAdded;
};
}
