#include "task_element_ui.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/tables/stage_rows.h"
#include "dialog_task.h"
#include "missions/task_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(TaskElementUI)

namespace {
constexpr Color Reached = Color::Hex(0xFFF36A), NotReached = Color::Hex(0xD4CACA);
}

void TaskElementUI::OnMade() {
    buttonClaim->OnClick([this] { OnClickClaim(); });
    if (buttonNavigate) buttonNavigate->OnClick([this] { OnClickNavigate(); });
    if (buttonRewardCell) buttonRewardCell->OnClick([this] { OnClickCell(); });
}

void TaskElementUI::OnEnabled() {
    auto main = MainController::Instance();
    if (!main) return;

    HearWhileEnabled(main->GetTaskSystem().OnUpdateValue, [this](const PlayerTask* task) {
        if (task == BindedData.get()) UpdateView();
    });
}

void TaskElementUI::SetTask(std::shared_ptr<PlayerTask> task) {
    BindedData = std::move(task);
    const TaskSpecData& row = *TaskSystem::Spec(*BindedData);

    if (title) title->Set(TaskSystem::Title(row));
    noti->SetKey(NotificationPath::TaskReward(row.group, row.id));
    cellReward->GetNode().SetActive(!row.reward_type.empty());
    cellReward->Init(TaskSystem::GetRewardData(row));
    UpdateView();
}

void TaskElementUI::UpdateView() {
    int target = TaskSystem::Spec(*BindedData)->target;
    std::string wanted = Utils::GetThousandCommaText(target);
    float proportion = TaskSystem::Proportion(*BindedData);
    bool isClaimed = BindedData->completed;
    bool isCounting = !isClaimed && proportion < 1;

    buttonClaim->GetNode().SetActive(TaskSystem::IsClaimable(*BindedData));
    completedIcon->SetActive(isClaimed);
    if (buttonDisabled) buttonDisabled->SetActive(isClaimed);
    if (buttonNavigate) buttonNavigate->GetNode().SetActive(isCounting);
    if (lockedIcon) lockedIcon->SetActive(isCounting);

    if (gauge) gauge->SetValue(proportion);
    if (progress) progress->Set(Utils::GetThousandCommaText(std::min(BindedData->currentValue, target)) + "/" + wanted);
    if (progressOnlyTarget) {
        progressOnlyTarget->Set(wanted);
        progressOnlyTarget->SetColor(proportion < 1 ? NotReached : Reached);
    }
}

void TaskElementUI::OnClickClaim() {
    // The list is sorted anew during the claim, and this row may then show another task.
    std::shared_ptr<PlayerTask> task = BindedData;
    if (!task) return;

    MainController::Instance()->GetTaskSystem().ProcessReward(*task);
    UpdateView();
}

void TaskElementUI::OnClickCell() const {
    if (!BindedData || BindedData->completed) return;

    const TaskSpecData& row = *TaskSystem::Spec(*BindedData);
    if (TaskSystem::IsMilestone(row))
        GameUIController::ShowAlertText(ToLocalizedString(row.task_type + "_alert", row.target));
}

void TaskElementUI::OnClickNavigate() const {
    if (!BindedData) return;

    auto& dialog = *DialogManager::Instance()->GetDialog<DialogTask>(DialogType::DialogTask);
    const std::string& taskType = TaskSystem::Spec(*BindedData)->task_type;
    if (taskType == "daily_task_complete_count") return dialog.Show(eTaskGroup::Daily);

    LeadTo(taskType, dialog);
}

void TaskElementUI::LeadTo(std::string_view taskType, DialogModel& from) {
    if (auto kind = taskKinds.find(taskType); kind != taskKinds.end() && kind->second.way) {
        from.Close();
        kind->second.way();
    }
}
}
