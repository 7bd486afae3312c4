// The merge dialog: a piece, what it would become, and the pieces that it takes in. Below SSS a step brings a grade,
// from there on a star. Its opener sets SelectedItem first.
#pragma once
#include "engine/ui/effect_view.h"
#include "equipment/merging.h"
#include "ui/button_common.h"
#include "ui/dialog_model.h"

namespace Orvane {

class SlotEquipmentItem;
class UIStatSet;

class DialogEquipmentGradeUp : public DialogModel {
public:
    EquipmentInventory::Item SelectedItem;

protected:
    bool MayClose() const override { return !Locked; }
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnLateFrame() override;
    void UpdateView();
    void ShowPieces();
    void ShowGrades(const EquipmentItem& next);
    void ShowMaterials(const Merging::Pieces& candidates);

    void OnClickMerge();
    bool CanSSSGradeUp();
    void AskForStrongerMaterial();
    void TryMerge();
    Routine ShowStep();

    Merging::Pieces _materials;  // as they are shown
    bool Locked = false;         // a step is shown
    bool _isBagChanged = false;

    Ref<Text> _title, itemName, currentGrade, nextGrade, materialCountText, _lack;
    std::vector<Ref<Text>> maxLevels, _stars;  // now, and after the step
    std::vector<Ref<SlotEquipmentItem>> materialSlots;
    Ref<SlotEquipmentItem> selectedEquipmentSlot, expectedResultSlot, cautionSlot;
    Ref<UIStatSet> equipmentUIStatSet;
    Ref<Node> goCautionequipment;
    Ref<ButtonCommon> _goUpgradeButton, _goTranscendenceButton;
    std::vector<Ref<EffectView>> FXGradeUp;
    FIELDS_OF(DialogModel, _title, itemName, currentGrade, nextGrade, materialCountText, _lack, maxLevels, _stars,
              materialSlots, selectedEquipmentSlot, expectedResultSlot, cautionSlot, equipmentUIStatSet,
              goCautionequipment, _goUpgradeButton, _goTranscendenceButton, FXGradeUp)
};
}
