/*
 * Lists the mates that the task data finds fit for a condition and hands on the one pressed. A
 * press closes the picker before it raises onMateSelected, so a listener must not drop at OnClosed
 * what it needs for the pick.
 */
#include "mate_select_ui.h"

#include "core/texts.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/mates/mate_task.h"
#include "data/save/player_data_controller.h"
#include "data/tables/mate_rows.h"
#include "mates/collection/region_name.h"
#include "ui/recyclable_mate_slot.h"

namespace Orvane {
COMPONENT(MateSelectUI)

void MateSelectUI::OnCreated() {
    buttonClose->OnClick([this] { Close(); });
}

void MateSelectUI::Open(MateCondition condition, std::vector<int> selected) {
    // The expedition panel passes its whole list of uids, in which 0 marks a free place.
    auto mates = PlayerDataController::Instance()->GetMateTaskDataSet().GetMatesCanProcessTask(condition, selected);
    GetNode().SetActive(true);
    _nobody->SetActive(mates.empty());
    _wanted->Set(fmt::format("{} · {}", ToLocalizedString("grade_n_mate", MateBoxItem::Grade[condition.grade]),
                             ToLocalizedString(RegionNameKey(condition.region))));

    _mates->Show<RecyclableMateSlot>(std::move(mates), [this](RecyclableMateSlot& cell, const auto& mate) {
        cell.SetSlot(mate);
        cell.SetOnClickSlot([this, mate](MateSlot&) { OnClickCell(mate); });
    });
    // The list may still be scrolled from the place chosen for before.
    _mates->ScrollTo(0);
}

void MateSelectUI::OnClickCell(std::shared_ptr<Mate> mate) {
    Close();
    onMateSelected.Raise(mate);
}
}
