// The mate view: the three places of one preset, the hero among its mates, and the grid of all that are owned. The mate
// dialog shows it for the preset in use, the dungeon preset dialog for that of a weapon class.
#pragma once
#include "dialog_mate_detail.h"
#include "dungeons/screens/preset_view.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/puppet_view.h"
#include "mate_inventory_model.h"
#include "mate_model.h"

namespace Orvane {

class MateView : public PresetView {
public:
    void UpdateView(int presetId) override;  // closes the detail panel, and gives up a choice of place
    void ResetFilter() { mateInventoryModel->ResetFilter(); }

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void UpdateEquippedMates();
    void RefreshSkin();
    Routine MateRandomMove();

    void OnMateSelected(const std::shared_ptr<Mate>& mate);
    void OnClickEquipSlot(const MateSlot& slot);
    void OnClickEquipMate(const std::shared_ptr<Mate>& mate);
    void OnClickUnEquipMate(const Mate& mate);
    void OnClickUpgrade(std::shared_ptr<Mate> mate);

    void OpenSlotSelectRect(std::shared_ptr<Mate> mate);
    void CloseSlotSelectRect();
    void EquipMate(const Mate& mate, int slotId);
    void OnPresetEdited();

    std::shared_ptr<Mate> _waitingMate;  // for the player to choose whose place it takes
    Subscription _upgraded;

    std::vector<Ref<MateSlot>> mateSlots;
    std::vector<Ref<MateModel>> mateModels;
    std::vector<Ref<EffectView>> fxEq;
    std::vector<Ref<Node>> untilOpen;
    std::vector<Ref<Text>> matesFound;
    Ref<PuppetView> _spine;
    Ref<MateInventoryModel> mateInventoryModel;
    Ref<DialogMateDetail> dialogMateDetail;
    Ref<Node> mateChangeRoot;
    std::vector<Ref<Node>> mateChangeArrow;
    Ref<MateSlot> _newcomer;
    Ref<Button> buttonCancelSelect;
    FIELDS(mateSlots, mateModels, fxEq, untilOpen, matesFound, _spine, mateInventoryModel, dialogMateDetail,
           mateChangeRoot, mateChangeArrow, _newcomer, buttonCancelSelect)
};
}
