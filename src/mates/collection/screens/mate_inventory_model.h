// The grid of owned mates, with its filter by area and the key for auto-upgrade. Only the cells in sight exist, so
// what is selected is a mate, never a cell.
#pragma once
#include "engine/ui/cell_list.h"
#include "mate_slot.h"
#include "ui/select_team.h"

namespace Orvane {

class MateInventoryModel : public Component {
public:
    void SetTargetPresetId(int presetId) { targetPresetId = presetId; }  // whose mates come first, and are spared
    void ResetFilter();                                                  // all areas, from the top; nobody is told
    void UpdateModel();
    void SetSelected(std::shared_ptr<Mate> mate);  // or none

    Event<std::shared_ptr<Mate>> OnClickMate;
    Event<> OnTabChanged;  // also after an auto-upgrade

protected:
    void OnCreated() override;

private:
    int FilterIndex() const;
    void Fill(MateSlot& slot, const std::shared_ptr<Mate>& mate);
    void OnClickAutoUpgrade();

    int targetPresetId = 0;
    std::shared_ptr<Mate> _selected;

    Ref<SelectTeam> buttonTabs;
    Ref<CellList> slotRoot;
    Ref<Text> _count;
    Ref<Node> showOnEmpty;
    Ref<Button> buttonAutoUpgrade;
    FIELDS(buttonTabs, slotRoot, _count, showOnEmpty, buttonAutoUpgrade)
};
}
