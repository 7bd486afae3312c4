/*
 * Shows the owned mates that pass the area tab and runs the auto-upgrade with the same filter and
 * preset. A change of tab or an upgrade does not redraw the grid but raises OnTabChanged, after
 * which the listener has to call UpdateModel. The target preset must be set before that, as the
 * order, the grey key and the cells all use it.
 */
#include "mate_inventory_model.h"

#include "mates/collection/mate_merging.h"
#include "rewards/screens/upgrade_results.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(MateInventoryModel)

namespace {
// Leaves room around a slot for its selection frame, which the list would cut off.
struct MateInGrid : Component {
    Ref<MateSlot> slot;
    FIELDS(slot)
};

COMPONENT(MateInGrid)

constexpr int AllAreasTab = 1;
}

void MateInventoryModel::OnCreated() {
    buttonAutoUpgrade->OnClick([this] { OnClickAutoUpgrade(); });
    buttonTabs->OnEventChangeIndex = [this] {
        slotRoot->ScrollTo(0);
        OnTabChanged.Raise();
    };
}

// Tab 1 gives filter 0, all areas, and tab 3 gives 2; a selection below 1 counts as all areas too.
int MateInventoryModel::FilterIndex() const { return std::max(buttonTabs->Selected(), AllAreasTab) - AllAreasTab; }

void MateInventoryModel::ResetFilter() {
    buttonTabs->SelectSilently(AllAreasTab);
    slotRoot->ScrollTo(0);
}

void MateInventoryModel::UpdateModel() {
    MateMerging::Mates mates = MateMerging::Sorted(FilterIndex(), targetPresetId);
    showOnEmpty->SetActive(mates.empty());
    _count->Set(std::to_string(mates.size()));
    buttonAutoUpgrade->SetGrey(!MateMerging::CanAutoUpgrade(mates, targetPresetId));

    slotRoot->Show<MateInGrid>(std::move(mates), [this](MateInGrid& cell, auto& mate) { Fill(*cell.slot, mate); });
}

void MateInventoryModel::Fill(MateSlot& slot, const std::shared_ptr<Mate>& mate) {
    slot.SetPresetId(targetPresetId);
    slot.SetData(mate);
    slot.SetSelected(mate == _selected);
    // Reads the mate from the pressed cell, which may have been filled anew since.
    slot.onClickSlot = [this](MateSlot& pressed) { OnClickMate.Raise(pressed.BindedMate); };
}

void MateInventoryModel::SetSelected(std::shared_ptr<Mate> mate) {
    if (mate == _selected) return;

    _selected = std::move(mate);
    slotRoot->Reload();
}

void MateInventoryModel::OnClickAutoUpgrade() {
    MateMerging::Mates risen = MateMerging::AutoUpgrade(FilterIndex(), targetPresetId);
    if (risen.empty()) return GameUIController::ShowAlert("auto_mate_upgrade_target_not_exist");

    // Listeners hear of the merges before the results come up.
    OnTabChanged.Raise();
    ShowUpgradeResults(eRewardDialogType::Mate, risen);
}
}
