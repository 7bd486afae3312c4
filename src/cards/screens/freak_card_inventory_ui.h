// The card inventory: the slots and synergies of one preset above the grid of all cards. The card dialog shows it for
// the preset in use; any other screen may place the prefab, 964 wide and from 1,150 high, for a preset of its own:
//
//   _cards->SetTargetPresetId(presetId);
//   _cards->UpdateView();
#pragma once
#include "dialog_freak_card_detail.h"
#include "dialog_purchase_freak_card_slot.h"
#include "dialog_select_equip_slot.h"
#include "engine/ui/cell_list.h"
#include "synergy_filter.h"

namespace Orvane {

class FreakCardInventoryUI : public Component {
public:
    void SetTargetPresetId(int presetId);  // closes its panels
    void UpdateView();
    void ClosePanels();

    void OnStartEquip(std::shared_ptr<MonsterCard> card);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void ShowSlots();
    MonsterCards ShownCards() const;
    void SetCell(FreakCardPart& cell, const std::shared_ptr<MonsterCard>& card);
    void UpdateSynergies();
    void UpdatePresetButtons();

    void OnClickSlot(int slotIndex);
    Task<> Equip(std::shared_ptr<MonsterCard> card, int slotIndex);
    void OnChangePreset(int id);
    void OnClickSynergy(const FXIconSynergy& icon);
    void OnClickAutoUpgrade();
    void OpenGuide();

    int targetPresetId = 0;
    bool _hasTutorialTarget = false;
    std::map<int, std::map<int, int>> _shownCounts;  // by preset and synergy

    std::vector<Ref<FreakCardSlotUI>> monsterCardSlotUIs;
    std::vector<Ref<FXIconSynergy>> synergyIcons;
    Ref<SelectTeam> presetButtons;
    Ref<SynergyFilter> _filter;
    Ref<CellList> _recyclableScrollRect;
    Ref<Text> _noCards;
    Ref<Node> _noSynergies, backBlockOnSelectEquip;
    Ref<Button> buttonCollections, autoUpgradeButton, guideInfoButton;

    Ref<DialogFreakCardDetail> detailDialog;
    Ref<DialogSelectEquipSlot> selectDialog;
    Ref<DialogPurchaseFreakCardSlot> purchaseDialog;
    Ref<RectSynergyInfo> synergyInfoRect;
    Ref<CardPanel> guideRoot;
    FIELDS(monsterCardSlotUIs, synergyIcons, presetButtons, _filter, _recyclableScrollRect, _noCards, _noSynergies,
           backBlockOnSelectEquip, buttonCollections, autoUpgradeButton, guideInfoButton, detailDialog, selectDialog,
           purchaseDialog, synergyInfoRect, guideRoot)
};
}
