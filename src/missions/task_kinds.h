// The kinds of tasks, be they daily, weekly or the season event's: the deed that each counts, and the way there.
//
//   CountDeed(&Deeds::OnPurificationCountAdded, boxes);  // where it is done
#pragma once
#include "engine/time/event.h"

namespace Orvane {

// Each with its amount. TaskSystem and SeasonEventSystem hear of them for their own tasks.
struct Deeds {
    Event<int> OnEquipmentAcquisitionCountAdded, OnDungeonEnterCountAdded;
    Event<int> OnNormalMonsterKillCountAdded, OnBeastKillCountAdded;  // a boss counts as both
    Event<int> OnReinforceValueAdded, OnReturnCountAdded, OnRushCountAdded;
    Event<int> OnPurificationCountAdded;  // mate boxes opened
    Event<int> OnDailyTaskCompleteCountAdded, OnWeeklyTaskCompleteCountAdded, OnStageClearCountAdded;
};

void CountDeed(Event<int> Deeds::* deed, int amount = 1);

struct TaskKind {
    Event<int> Deeds::* deed;
    void (*way)() = nullptr;  // to where it is done, from the battle on
};

extern const std::map<std::string_view, TaskKind> taskKinds;  // by task_type, also the text key of the title
}
