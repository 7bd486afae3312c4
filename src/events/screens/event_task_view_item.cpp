/*
 * Shows one quest and acts on its two keys. SetData binds the quest and fills in what stays fixed,
 * while UpdateProgress redraws the rest, also whenever the event system reports this quest. A
 * claim goes to the event system and then has the whole page updated; the other key leads out to
 * where the quest is done.
 */
#include "event_task_view_item.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/season_events.h"
#include "data/tables/event_rows.h"
#include "dialog_season_spring.h"
#include "event_store.h"
#include "event_task_view.h"
#include "events/season_event_system.h"
#include "missions/screens/dialog_task.h"
#include "missions/screens/task_element_ui.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(EventTaskViewItem)

void EventTaskViewItem::OnMade() {
    goClaimButton->OnClick([this] { OnClickClaim(); });
    goNavigateButton->OnClick([this] { OnClickNavigate(); });
}

void EventTaskViewItem::OnEnabled() {
    if (!MainController::Instance()) return;

    HearWhileEnabled(MainController::EventSystem().OnUpdateValue, [this](const SeasonEventTask* quest) {
        // The event may concern any quest on the page. Quests are compared by address, so only the
        // row that holds this very object redraws.
        if (quest == data.get()) UpdateProgress();
    });
}

void EventTaskViewItem::SetData(std::shared_ptr<SeasonEventTask> quest) {
    data = std::move(quest);
    // The quest must have a table row, which EventTaskView::UpdateView makes sure of before it
    // fills the list.
    const SeasonEventTaskSpecData& row = *SeasonEventSystem::Spec(*data);

    textTitle->Set(ToLocalizedString(row.task_type, row.target));
    noti->SetKey(NotificationPath::SeasonEventQuest(row.id));
    reward->GetNode().SetActive(!row.reward_type.empty());
    reward->Init(SeasonEventSystem::GetRewardData(row));
    UpdateProgress();
}

void EventTaskViewItem::UpdateProgress() {
    int target = SeasonEventSystem::Spec(*data)->target;
    float proportion = SeasonEventSystem::Proportion(*data);

    goClaimButton->GetNode().SetActive(SeasonEventSystem::IsClaimable(*data));
    // Both conditions are needed: a claimed quest leads nowhere, and one at its full share waits
    // to be claimed.
    goNavigateButton->GetNode().SetActive(!data->completed && proportion < 1);
    goComplete->SetActive(data->completed);
    // The count stops at the target: a value of 7 with a target of 5 reads 5/5.
    textProgress->Set(fmt::format("{}/{}", std::min(data->currentValue, target), target));
    trProgress->SetValue(proportion);
}

void EventTaskViewItem::OnClickClaim() {
    if (!EventStore::CheckOnline()) return;
    if (!data) return;

    SeasonEventSystem::ProcessReward(*data);
    // This sorts and fills the list to which the row itself belongs, so it comes last.
    GetNode().FindAbove<EventTaskView>()->UpdateData();
}

void EventTaskViewItem::OnClickNavigate() const {
    const SeasonEventTaskSpecData* row = data ? SeasonEventSystem::Spec(*data) : nullptr;
    if (!row) return;

    auto& fair = *GetNode().FindAbove<DialogSeasonSpring>();
    // This type is done in the task dialog, on its daily page, so it is opened by hand below; all
    // other types are left to TaskElementUI.
    if (row->task_type != "daily_task_complete_count") return TaskElementUI::LeadTo(row->task_type, fair);

    fair.Close();
    auto& tasks = *DialogManager::Instance()->GetDialog<DialogTask>(DialogType::DialogTask);
    tasks.Open();
    tasks.Show(eTaskGroup::Daily);
}
}
