// The panel of one master: the floors that are left, the title of the next, what it asks, and the way to the outfit.
#pragma once
#include "core/weapon_class.h"
#include "dungeon_panel.h"
#include "engine/ui/cell_list.h"

namespace Orvane {

class DialogMasterDetail : public DungeonPanel {
public:
    void Initialize(eWeaponClass weaponType);

protected:
    void OnCreated() override;
    void OnCleared() override { RefreshUI(); }
    void OnPowerChanged() override { SetDetailUI(); }

private:
    void RefreshUI();
    void InitializeCellFloors();
    void SetDetailUI();
    void OnReadyButtonClick();

    eWeaponClass _weaponType{};
    Subscription _presetClosing;

    std::vector<Ref<Node>> _scenes;  // by weapon class, from the greatsword
    Ref<CellList> _cellFloorScrollRect;
    Ref<Node> _allClearTextObj, _detailWeaponPowerAlertIcon, _detailWeaponAbilityAlertIcon, _presetMissing;
    Ref<Text> _masterNameText, _detailStageLevelText, _detailTitleNameText, _detailTitleBuffText;
    Ref<Text> _detailOwnPowerText, _detailWeaponPowerValueText, _detailWeaponAbilityLevelText;
    Ref<Image> _detailTitleWeaponIcon, _detailWeaponAbilityIcon;
    Ref<Button> _readyButton, _enterButton;
    FIELDS_OF(DungeonPanel, _scenes, _cellFloorScrollRect, _allClearTextObj, _detailWeaponPowerAlertIcon,
              _detailWeaponAbilityAlertIcon, _presetMissing, _masterNameText, _detailStageLevelText,
              _detailTitleNameText, _detailTitleBuffText, _detailOwnPowerText, _detailWeaponPowerValueText,
              _detailWeaponAbilityLevelText, _detailTitleWeaponIcon, _detailWeaponAbilityIcon, _readyButton,
              _enterButton)
};
}
