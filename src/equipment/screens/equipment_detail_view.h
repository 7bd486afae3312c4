// The equipment detail view: the pieces that fit one slot, the chosen one with what it would change, and the keys that
// act on it. Its target is what the hero wears (DialogDetailEquipment) or the weapon of a preset (ViewEquipment).
#pragma once
#include "engine/ui/tabs.h"
#include "model_equipment_inventory.h"
#include "pagination.h"
#include "ui/button_common.h"
#include "ui/dialog_type.h"
#include "ui_stat_set.h"

namespace Orvane {

class Navigation;

class EquipmentDetailView : public Component {
public:
    using Piece = SlotEquipmentItem::Piece;
    static constexpr int PageCount = 7;  // a page for each hand, then helmet, armour, shoes, necklace and ring
    static int PageOf(EquipmentItem::eEquipType type, int hand);

    void SetTargetPresetId(int presetId) { equipmentInventoryModel->SetTargetPresetId(presetId); }  // 0: what is worn
    void SetPage(int page);                     // and selects what is worn there
    void SetEqClass(eWeaponClass weaponClass);  // and selects the worn weapon of that class
    void UpdateView();
    void ReloadAndUpdateView();  // the pieces, or their order, have changed
    void UpdateRoleStatView();

    // These scroll to the first piece of a series. Null where none is listed.
    SlotEquipmentItem* GetEquipmentSlotComponent(int equipmentId, std::optional<int> grade = {}) const;
    Navigation* GetEquipmentSlot(int equipmentId) const;  // for the guide pointer

    Piece SelectedItem;
    std::optional<Pagination> pagination;
    Event<> onPage;

    Ref<ModelEquipmentInventory> equipmentInventoryModel;

protected:
    void OnMade() override;
    void OnEnabled() override;

private:
    void OnLateFrame() override;
    void InitPagination();
    void OnPagination();
    void Select(Piece piece);

    int TargetPresetId() const { return equipmentInventoryModel->TargetPresetId; }
    EquipmentItem::eEquipType PageType() const;
    int PageHand() const;
    Piece WornOnPage() const;
    bool IsSelectedInTarget() const;

    void UpdateEquipmentStatView();
    void ShowHint();  // where nothing is selected
    void UpdateButtons();
    void UpdateEquipmentSlotView();

    void OnClickEquip();
    Task<> ProcessClickEquip(Piece piece);
    void OnClickEquipToCurrentPreset();
    void OnClickOpenEquipmentLevelUp();
    void OnClickOpenEquipmentGradeUp();
    void OnClickOpenTranscendenceUp();
    void OnClickOpenTranscendenceStat();
    void OnClickAutoUpgrade();
    void OnClickSell();
    bool CanSSSGradeUp();
    template <class Dialog> Dialog& ChildDialog(DialogType type);  // whose closing refreshes this view

    bool reload = true;  // the grid has to be arranged anew
    Subscription _childClosed;

    Optional<Button> _previous, _next;
    Optional<Tabs> tabs;  // all classes, then one for each
    Ref<Text> itemNameText, itemCountText, _nothingSelected;
    Ref<UIStatSet> roleUIStatSet, equipmentUIStatSet;
    Ref<SlotEquipmentItem> selectedItemPreviewSlot, cautionSlot;
    Ref<Node> goSSSCautionDialog;
    Ref<ButtonCommon> equipButton, levelupButton;
    Ref<Button> gradeupButton, transcendenceButton, transcendenceStatButton, autoUpgradeButton, _sell;
    FIELDS(equipmentInventoryModel, _previous, _next, tabs, itemNameText, itemCountText, roleUIStatSet,
           equipmentUIStatSet, selectedItemPreviewSlot, cautionSlot, _nothingSelected, goSSSCautionDialog, equipButton,
           levelupButton, gradeupButton, transcendenceButton, transcendenceStatButton, autoUpgradeButton, _sell)
};
}
