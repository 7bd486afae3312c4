// The dice dialog: the five transcendence lines of an SSS piece, their locks, and the key that rolls them anew.
// Its opener hands it the piece first.
#pragma once
#include "data/save/equipment/equipment_inventory.h"
#include "transcendence_slot.h"
#include "ui/button_currency.h"
#include "ui/dialog_model.h"

namespace Orvane {

class SlotEquipmentItem;

class DialogTranscendence : public DialogModel {
public:
    void SetEquipmentItem(EquipmentInventory::Item item) { _item = std::move(item); }

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void ShowSlot();
    void UpdateDiceCost();

    void OnClickChangeStat();
    void ChangeStat();
    void TumbleDie();
    void OnClickChangeEnd();

    EquipmentInventory::Item _item;
    bool _isChangeStat = false;  // since the last save that it asked for
    Tween _tumble;

    Ref<SlotEquipmentItem> _piece;
    Ref<Text> _pieceName;
    std::vector<Ref<TranscendenceSlot>> listSlot;
    Ref<Node> _die, goRateInfo, goChangeCautionDialog;
    Ref<Text> _ownStars;  // above the chances, which begin with those of no star
    Ref<ButtonCurrency> _roll;
    Ref<Button> _finish, _showRates, _ignoreCaution, _heedCaution;
    FIELDS_OF(DialogModel, _piece, _pieceName, listSlot, _die, goRateInfo, goChangeCautionDialog, _ownStars, _roll,
              _finish, _showRates, _ignoreCaution, _heedCaution)
};
}
