#include "task_element_root.h"

#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/stage_rows.h"
#include "missions/task_system.h"

namespace Orvane {
COMPONENT(TaskElementRoot)

namespace {
using Entry = std::shared_ptr<PlayerTask>;

// What can be claimed, what is nearly done, the rest, and what is claimed.
auto PlaceInList(const Entry& task) { return std::tuple(task->completed, -TaskSystem::Proportion(*task), task->id); }

std::string DaysLeft(int64_t seconds) {
    return fmt::format("{}d {:02}h {:02}m", seconds / 86'400, seconds / 3600 % 24, seconds / 60 % 60);
}

std::string HoursLeft(int64_t seconds) {
    return fmt::format("{:02}h {:02}m {:02}s", seconds / 3600, seconds / 60 % 60, seconds % 60);
}
}

void ProgressRoot::Set(size_t index, int current, int target) {
    currents.at(index) = float(current);
    targets.at(index) = float(target);
}

float ProgressRoot::Fill() const {
    float fill = 0, lastPlace = 0, lastTarget = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        float way = targets[i] - lastTarget;
        float part = currents[i] >= targets[i] ? 1 : way > 0 ? std::max(currents[i] - lastTarget, 0.f) / way : 0;
        fill += (scaleFactor[i] - lastPlace) * part;

        lastPlace = scaleFactor[i];
        lastTarget = targets[i];
    }
    return fill;
}

void TaskElementRoot::OnEnabled() {
    auto main = MainController::Instance();
    if (!main) return;

    HearWhileEnabled(main->GetTaskSystem().OnCompleteTask, [this] { UpdateView(); });
    HearWhileEnabled(main->GetTaskSystem().OnRenewed, [this] { UpdateView(); });
}

void TaskElementRoot::Open() {
    UpdateView();
    taskElementUIs->ScrollTo(0);
}

void TaskElementRoot::UpdateView() {
    std::vector<Entry> tasks, milestones;
    for (const Entry& task : *PlayerDataController::Instance()->GetPlayerTaskGroup(Group))
        if (const TaskSpecData* row = TaskSystem::Spec(*task))
            (TaskSystem::IsMilestone(*row) ? milestones : tasks).push_back(task);

    _claimed->Set(std::to_string(std::ranges::count(tasks, 1, &PlayerTask::completed)));
    std::ranges::sort(tasks, {}, PlaceInList);
    taskElementUIs->Show<TaskElementUI>(std::move(tasks),
                                        [](TaskElementUI& row, const Entry& task) { row.SetTask(task); });

    ShowMilestones(std::move(milestones));
    ShowTimeLeft();
}

void TaskElementRoot::ShowMilestones(std::vector<Entry> milestones) {
    std::ranges::sort(milestones, {}, &PlayerTask::id);

    ProgressRoot bar;
    for (size_t i = 0; i < filteredTaskElementUIs.size(); ++i) {
        filteredTaskElementUIs[i]->GetNode().SetActive(i < milestones.size());
        if (i >= milestones.size()) continue;

        filteredTaskElementUIs[i]->SetTask(milestones[i]);
        bar.Set(i, milestones[i]->currentValue, TaskSystem::Spec(*milestones[i])->target);
    }
    progressBar->SetValue(bar.Fill());
}

void TaskElementRoot::ShowTimeLeft() {
    if (Group == eTaskGroup::Weekly)
        remainedTimeText->Show([] { return Timer::GetRemained(TaskSystem::NextWeek()); }, DaysLeft);
    else
        remainedTimeText->Show([] { return Timer::GetRemained(TaskSystem::Tomorrow()); }, HoursLeft);
}
}
