// The merge dialog of a mate: what it would become, what that adds, and the three of its kind that it takes in.
#pragma once
#include "mate_abilities.h"
#include "mate_slot.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogMateGradeup : public DialogModel {
public:
    void SetData(std::shared_ptr<Mate> mate) { BindedData = std::move(mate); }  // before it opens

    Event<> OnUpgrade;

protected:
    bool MayClose() const override { return !animating; }
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void UpdatePreview();
    void UpdateMaterials();

    void OnClickUpgrade();
    Routine PlayFXGradeup();

    std::shared_ptr<Mate> BindedData;
    bool animating = false;

    Ref<MateSlot> current, next;
    std::vector<Ref<MateSlot>> materials;
    Ref<MateAbilities> descs;
    Ref<Text> nameText, matCountText;
    Ref<Node> goNotUpgrade;
    std::vector<Ref<Node>> particles, _belowTopGrade, _atTopGrade;
    Ref<Button> buttonUpgrade;
    FIELDS_OF(DialogModel, current, next, materials, descs, nameText, matCountText, goNotUpgrade, particles,
              _belowTopGrade, _atTopGrade, buttonUpgrade)
};
}
