/*
 * Keeps the list of expeditions up to date while the page is enabled. A changed list, a closed
 * detail panel or a new number of trips on the road leads to UpdateView, which fills the rows
 * anew; otherwise KeepTime only refreshes the times. The start or hurry key of a row opens the
 * detail panel for its task.
 */
#include "mate_task_ui.h"

#include "core/texts.h"
#include "data/save/player.h"
#include "data/tables/mate_rows.h"
#include "mate_task_detail.h"
#include "mate_task_info_rect.h"
#include "mate_task_ui_element.h"
#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(MateTaskUI)

namespace {
int CountOnTheRoad() {
    return int(std::ranges::count(Player().GetMateTasks(), MateTask::State::InProgress, &MateTask::TaskState));
}
}

void MateTaskUI::OnCreated() {
    mateTaskInfoButton->OnClick([this] { OnClickMateTaskInfo(); });
    mateTaskLevelInfoButton->OnClick([this] { OnClickMateTaskLevelInfo(); });
    Hear(mateTaskDetail->OnClosed, [this] { UpdateView(); });
}

void MateTaskUI::OnEnabled() {
    HearWhileEnabled(Player().GetMateTaskDataSet().OnUpdateMateTaskList, [this] { UpdateView(); });
    enabled.Start([this] { return KeepTime(); });
}

void MateTaskUI::OnDisabled() {
    mateTaskInfoToastDialog->SetActive(false);
    mateTaskLevelInfoToastDialog->Close();
    mateTaskDetail->GetNode().SetActive(false);
}

void MateTaskUI::UpdateView() {
    // KeepTime compares against this number, so it is renewed with every full update.
    _shownOnTheRoad = CountOnTheRoad();
    title->Set(ToLocalizedString("mate_task_item_in_progress", _shownOnTheRoad, Player().GetMateTaskCount()));
    textLevel->Set(std::to_string(Player().GetMateTaskLevel()));
    textItemCount->Set(std::to_string(MateTaskDataSet::GetMaxMateTaskCount()));
    emptyAlert->SetActive(Player().GetMateTasks().empty());

    UpdateTasks();
    UpdateTimes();
    MateTaskSystem::UpdateNotifications();
}

void MateTaskUI::UpdateTasks() {
    auto tasks = Player().GetMateTasks();
    // Descending by sorting order, then by grade: (2, 1) comes before (1, 5). Equal pairs keep the
    // order they had in the player's list.
    std::ranges::stable_sort(tasks, std::greater(),
                             [](auto& task) { return std::pair(task->GetSortingOrder(), task->Spec()->task_grade); });

    mateTaskUIElementSet->Show<MateTaskUIElement>(std::move(tasks), [this](MateTaskUIElement& row, const auto& task) {
        row.SetData(task);
        row.onClickItem = [this, task] { mateTaskDetail->Open(task); };
    });
}

void MateTaskUI::UpdateTimes() {
    resetAfter->Set(fmt::format("{} : {}", ToLocalizedString("dialog_task_remained_time"),
                                Player().GetTimeRemainedForMateTaskReset()));

    // A row can be without a cell, and is then passed over.
    for (int i = 0; i < mateTaskUIElementSet->Count(); ++i)
        if (Node* row = mateTaskUIElementSet->CellOf(i)) row->Find<MateTaskUIElement>()->UpdateTime();
}

// More often than the texts change, so that no second is left out.
Routine MateTaskUI::KeepTime() {
    constexpr float lookSeconds = .2f;
    while (true) {
        co_await RealSeconds(lookSeconds);
        // The renewal comes first, so that the count below is taken from the tasks as they are
        // after it.
        if (Player().IsMateTaskResetTimeOver()) Player().UpdateMateTask();

        // A trip that ends changes the count, and its row then needs other parts and perhaps
        // another place in the list, not just a new time.
        if (CountOnTheRoad() == _shownOnTheRoad)
            UpdateTimes();
        else
            UpdateView();
    }
}

void MateTaskUI::OnClickMateTaskInfo() { ToggleBubble(*mateTaskInfoToastDialog); }

void MateTaskUI::OnClickMateTaskLevelInfo() {
    if (mateTaskLevelInfoToastDialog->IsActive()) return mateTaskLevelInfoToastDialog->Close();
    mateTaskLevelInfoToastDialog->Open();
}
}
