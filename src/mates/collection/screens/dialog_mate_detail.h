// The detail panel of the mate view: one owned mate, what it can do, and the keys that take it along, leave it at home
// or merge it. It goes at a press beside it.
#pragma once
#include "mate_abilities.h"
#include "mate_slot.h"

namespace Orvane {

class DialogMateDetail : public Component {
public:
    void Open(std::shared_ptr<Mate> mate, int presetId);  // the preset for which its keys are
    void Close() { GetNode().SetActive(false); }

    Event<std::shared_ptr<Mate>> OnClickEquipMate, OnClickUnEquipMate, OnClickUpgrade;
    Event<> OnClosed;

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    std::shared_ptr<Mate> BindedData;

    Ref<MateSlot> mateIcon;
    Ref<Image> placeIcon;
    Ref<Text> mateNameText, _placeName;
    Ref<MateAbilities> mateDescs;
    Ref<Node> maxGrade;
    Ref<Button> buttonEquip, buttonEquipped, buttonUpgrade, buttonCloseDialog;
    FIELDS(mateIcon, placeIcon, mateNameText, _placeName, mateDescs, maxGrade, buttonEquip, buttonEquipped,
           buttonUpgrade, buttonCloseDialog)
};
}
