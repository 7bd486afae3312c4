// The level-up dialog of a piece: what the next level brings and costs, and the way back to level 1.
#pragma once
#include "engine/ui/effect_view.h"
#include "slot_equipment_item.h"
#include "ui/button_currency.h"
#include "ui/dialog_model.h"
#include "ui_stat_set.h"

namespace Orvane {

class DialogEquipmentLevelup : public DialogModel {
public:
    SlotEquipmentItem::Piece SelectedItem;  // its opener sets it first; else it is a worn weapon

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void ShowStats();
    void RefreshBtn();

    void OnClickLevelUp();
    void OnClickReset();
    void ResetLevel();

    Ref<SlotEquipmentItem> selectedEquipmentSlot;
    Ref<UIStatSet> equipmentUIStatSet;
    Ref<Text> itemName, currentLevel, nextLevel, maxLevel;
    std::vector<Ref<Node>> hideOnMaxLevel;
    Ref<Node> levelMaxRect, needUpgradeRect, scrollCntRoot;
    Ref<ButtonCurrency> buttonLevelUp;
    Ref<Button> buttonResetLevel;
    Ref<EffectView> fxLevelUp;
    FIELDS_OF(DialogModel, selectedEquipmentSlot, equipmentUIStatSet, itemName, currentLevel, nextLevel, maxLevel,
              hideOnMaxLevel, levelMaxRect, needUpgradeRect, scrollCntRoot, buttonLevelUp, buttonResetLevel, fxLevelUp)
};
}
