// The hero's status panel, the first page of the hero dialog: what he wears, his stats with either weapon, the set
// bonus and his title, and the ways to the other equipment screens.
#pragma once
#include "engine/ui/tabs.h"
#include "growth/screens/data_item_title.h"
#include "role_model.h"
#include "set_buff_row.h"
#include "slot_equipment_item.h"
#include "ui_stat_set.h"

namespace Orvane {

class RoleStatus : public Component {
public:
    void UpdateView();
    void UpdateTitleUI();
    void CloseGradeDetail() { rectBuffDetail->SetActive(false); }
    const auto& Slots() const { return equipmentSlots; }  // by type, from the weapon on

    Ref<RoleModel> roleModel;  // which the page of the abilities shows too

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnLateFrame() override;
    void UpdateSlots();
    void UpdateWeaponToggle();
    void UpdateStats();
    void UpdateEquipmentBuffUI();

    void OnClickChangeWeaponIndex(int index);
    static void ShowHand(int hand);
    void OnSlotClicked(EquipmentItem::eEquipType type);
    Task<> ProcessClickAutoEquip();
    void OnClickOpenGradeDetail();
    static void OnClickOpenSmithyDialog();
    static void OnClickOpenTitleDialog();

    std::optional<int64_t> _shownPower;  // none until it is first drawn after it has come into sight
    bool _isBagChanged = false;
    Tween _counting;
    Subscription _detailClosed;

    Ref<Text> roleForce;
    std::vector<Ref<SlotEquipmentItem>> equipmentSlots;
    Ref<UIStatSet> statUISet;
    Ref<Tabs> _weapons;
    Ref<Button> _autoEquip, buttonGradeBuffDetail, buttonEquipmentCollections, buttonSmithy, buttonOpenTitleDialog,
        _diceInfo;
    std::vector<Ref<Image>> gradeIcons;
    Ref<Node> _setHint, _setActive, rectBuffDetail, rectTitleLocked, goTranscendenceDiceInfo;
    Ref<Image> detailDialogGauge;
    std::vector<Ref<SetBuffRow>> _buffRows;
    Ref<DataItemTitle> titleDataItem;
    FIELDS(roleForce, equipmentSlots, statUISet, _weapons, _autoEquip, buttonGradeBuffDetail,
           buttonEquipmentCollections, buttonSmithy, buttonOpenTitleDialog, _diceInfo, gradeIcons, _setHint, _setActive,
           rectBuffDetail, rectTitleLocked, goTranscendenceDiceInfo, detailDialogGauge, _buffRows, titleDataItem)
};
}
