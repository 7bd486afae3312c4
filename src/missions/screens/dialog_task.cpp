#include "dialog_task.h"

#include "analytics/thinking_analytice_custom.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "missions/task_system.h"

namespace Orvane {
COMPONENT(DialogTask)

void DialogTask::OnCreated() {
    selectGroup->SetPages({roots[0]->GetNode(), roots[1]->GetNode()});
    selectGroup->OnEventChangeIndex = [this] { OnSelectTeamChanged(); };
}

void DialogTask::OnOpened() { Show(eTaskGroup::Daily); }

void DialogTask::OnSelectTeamChanged() {
    TaskTriggerEvent();
    roots.at(size_t(View()) - 1)->Open();
}

// Reports the list that the player sees, once for each day or week.
void DialogTask::TaskTriggerEvent() const {
    auto player = PlayerDataController::Instance();
    bool isWeekly = View() == eTaskGroup::Weekly;
    DateTime& reportedUntil =
        isWeekly ? player->GetPlayerData().LastWeekTaskTime : player->GetPlayerData().LastDailyTaskTime;
    DateTime end = isWeekly ? TaskSystem::NextWeek() : TaskSystem::Tomorrow();
    if (reportedUntil == end) return;
    reportedUntil = end;

    std::string list;
    for (const auto& task : *player->GetPlayerTaskGroup(View()))
        if (const TaskSpecData* row = TaskSystem::Spec(*task))
            list += fmt::format("({},{})", task->id, TaskSystem::Title(*row));

    if (isWeekly)
        ThinkingAnalyticeCustom::Week_Task_Trigger(list);
    else
        ThinkingAnalyticeCustom::Daily_Task_Trigger(list);
}
}
