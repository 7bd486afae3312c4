// The smithy: for one kind of equipment at a time, its three SSS pieces and the bonuses that their levels release.
// The chosen kind stays from one visit to the next.
#pragma once
#include "part_transcendence_smithy.h"
#include "ui/box_currency.h"
#include "ui/button_common.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class SlotEquipmentItem;

class DialogTranscendenceSmithy : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    SmithyBench Bench() const;  // of the chosen kind
    void OnSelectEquipChanged();
    void UpdateData();
    void UpdateSlot(const SmithyBench& bench);
    void UpdateSmithyStat(const SmithyBench& bench);
    void UpdateSmithyLockState(const SmithyBench& bench);
    void OnClickRelease();

    Ref<SelectTeam> selectEquip, selectWeapon;  // their tabs count as eEquipType and eWeaponClass do
    std::vector<Ref<SlotEquipmentItem>> arrSlot;
    std::vector<Ref<PartTranscendenceSmithy>> arrSmithyStat;
    Ref<Text> textSumLevel;
    Ref<ButtonCommon> cBtnUnlock;
    Ref<BoxCurrency> goReleasePanel;  // the stones that the player has, and the price
    Ref<Node> _allReleased, goInfoDialog;
    Ref<Button> _info;
    FIELDS_OF(DialogModel, selectEquip, selectWeapon, arrSlot, arrSmithyStat, textSumLevel, cBtnUnlock, goReleasePanel,
              _allReleased, goInfoDialog, _info)
};
}
