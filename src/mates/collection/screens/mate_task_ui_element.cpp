/*
 * Shows one task in the look of its state and refreshes its time on demand. SetData must come
 * first, since UpdateTime and the claim read the task it stores. The owner must also set
 * onClickItem before a press, because calling an empty std::function throws.
 */
#include "mate_task_ui_element.h"

#include "analytics/button_log.h"
#include "data/save/mates/mate_task.h"
#include "data/tables/mate_rows.h"
#include "mate_task_condition_slot.h"
#include "mate_task_scene.h"
#include "mates/collection/mate_task_system.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {
COMPONENT(MateTaskUIElement)

void MateTaskUIElement::OnCreated() {
    buttonStart->OnClick([this] { onClickItem(); });
    buttonAccelerate->OnClick([this] { onClickItem(); });
    buttonClaimReward->OnClick([this] { OnClickClaimReward(); });
}

void MateTaskUIElement::SetData(std::shared_ptr<MateTask> task) {
    using enum MateTask::State;
    BindedData = std::move(task);
    MateTask::State state = BindedData->TaskState();

    for (const auto& part : activeOnWait) part->SetActive(state == Wait);
    for (const auto& part : activeOnProgress) part->SetActive(state == InProgress);
    for (const auto& part : activeOnComplete) part->SetActive(state == Complete);

    taskName->Set(BindedData->Name());
    cellReward->Init(BindedData->Spec()->ParseReward().front());
    _scene->Show(*BindedData);
    ShowConditions();
    UpdateTime();
}

void MateTaskUIElement::ShowConditions() {
    auto conditions = BindedData->MateConditions();
    bool waits = BindedData->TaskState() == MateTask::State::Wait;
    std::vector<int> fitting = waits ? BindedData->FillPlaces() : std::vector<int>();
    // FillPlaces leaves a 0 where no mate fits: {12, 0, 7} greys the key and alerts the second
    // place. For a task that no longer waits the list is empty, so nothing is counted and the key
    // is not greyed.
    buttonStart->SetGrey(std::ranges::count(fitting, 0));

    for (size_t place = 0; place < mateConditionSlots.size(); ++place) {
        MateTaskConditionSlot& slot = *mateConditionSlots[place];
        slot.GetNode().SetActive(place < conditions.size());
        if (place >= conditions.size()) continue;

        slot.SetConditionData(conditions[place]);
        // The state is tested first, because there is nothing to index in `fitting` unless the
        // task waits.
        slot.SetAlert(waits && !fitting[place]);
    }
}

void MateTaskUIElement::UpdateTime() {
    duartion->Set(BindedData->RemainedTimeSpanText());
    // A proportion of 0.25 fills the bar to 0.75.
    progressBar->SetValue(1 - BindedData->ProgressProportion());
}

void MateTaskUIElement::OnClickClaimReward() {
    // A claim that fails is not logged.
    if (MateTaskSystem::ClaimTaskReward(BindedData))
        GameEventDataContainer::LogButtonInteractionDetail("claim_mate_task_reward", "mate", "mate_task");
}
}
