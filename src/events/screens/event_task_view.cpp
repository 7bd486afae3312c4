/*
 * Lists the current event's quests and counts down to the next day. A renewal of the event and a
 * claim in a row both end in UpdateData, which fills the list again and then the dialog's
 * counters.
 */
#include "event_task_view.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "dialog_season_spring.h"
#include "event_task_view_item.h"
#include "events/season_event_system.h"
#include "missions/task_system.h"

namespace Orvane {
COMPONENT(EventTaskView)

void EventTaskView::OnEnabled() {
    if (MainController::Instance()) HearWhileEnabled(MainController::EventSystem().OnRenewed, [this] { UpdateData(); });
}

void EventTaskView::UpdateView() {
    using Quest = std::shared_ptr<SeasonEventTask>;
    auto event = PlayerDataController::Instance()->GetSeasonEventData().Cur();
    if (!event) return;

    std::vector<Quest> quests = event->tasks;
    // Quests without a table row go first, because EventTaskViewItem::SetData dereferences that
    // row unchecked.
    std::erase_if(quests, [](const Quest& quest) { return !SeasonEventSystem::Spec(*quest); });
    std::ranges::sort(quests, {}, [](const Quest& quest) {
        // The smallest key leads: false before true, then the negated share, then the id. Open
        // quests at 1 and 0.4 give -1 and -0.4, so the full one stands on top.
        return std::tuple(quest->completed, -SeasonEventSystem::Proportion(*quest), quest->id);
    });
    listItems->Show<EventTaskViewItem>(quests, [](EventTaskViewItem& row, const Quest& quest) { row.SetData(quest); });

    textRemainTime->Show([] { return Timer::GetRemained(TaskSystem::Tomorrow()); },
                         [](int64_t left) {
                             return ToLocalizedString("dialog_task_remained_time") + " : " +
                                    Utils::GetLeftTimeString(left);
                         });
}

void EventTaskView::UpdateData() {
    UpdateView();
    Parent().RefreshUI();
}
}
