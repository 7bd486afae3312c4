// The page with the quests of the day: what can be claimed comes first, what is claimed last.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/countdown.h"
#include "event_view_base.h"

namespace Orvane {

class EventTaskView : public EventViewBase {
public:
    void UpdateView() override;
    void UpdateData();  // and the dialog's counters

protected:
    void OnEnabled() override;

private:
    Ref<Countdown> textRemainTime;
    Ref<CellList> listItems;
    FIELDS_OF(EventViewBase, textRemainTime, listItems)
};
}
