/*
 * Shows one card preset with its slots, the filtered cards and the synergies, and handles wearing,
 * merging and changing presets. targetPresetId names the preset, and UpdateView redraws everything
 * for it after a change. Wearing takes two steps: OnStartEquip opens the slot picker, then
 * OnClickSlot passes the picked card and the slot to Equip.
 */
#include "freak_card_inventory_ui.h"

#include "cards/card_upgrade.h"
#include "cards/monster_card_system.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "missions/image_tutorial.h"
#include "missions/tutorial_controller.h"
#include "rewards/screens/dialog_reward.h"
#include "rewards/screens/upgrade_results.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(FreakCardInventoryUI)

void FreakCardInventoryUI::OnCreated() {
    buttonCollections->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogMonsterCardCollections); });
    autoUpgradeButton->OnClick([this] { OnClickAutoUpgrade(); });
    guideInfoButton->OnClick([this] { OpenGuide(); });
    for (auto& icon : synergyIcons) icon->OnClick([this, icon] { OnClickSynergy(*icon); });

    for (int slotIndex = 1; auto& slot : monsterCardSlotUIs) {
        // The number is captured by value, so each slot keeps its own while the counter runs on.
        slot->OnClick([this, slotIndex] { OnClickSlot(slotIndex); });
        slot->purchaseButton->OnClick([this, slotIndex] {
            if (!selectDialog->Activated()) purchaseDialog->Open(slotIndex);
        });
        ++slotIndex;
    }

    Hear(presetButtons->onSelect, [this](int id) { OnChangePreset(id); });
    Hear(selectDialog->OnClosed, [this] { backBlockOnSelectEquip->SetActive(false); });
    Hear(purchaseDialog->OnPurchased, [this](int slotIndex) {
        UpdateView();
        // The redraw above comes first, so that the slot is already shown open when it celebrates.
        monsterCardSlotUIs[slotIndex - 1]->Celebrate();
        ORVSound::PlaySound("yinxiao_kapian_zhuangbei");
    });
    Hear(_filter->onChanged, [this](CardFilter filter) {
        MonsterCardSystem::Get().inventoryFilter = filter;
        _recyclableScrollRect->ScrollTo(0);
        UpdateView();
    });
}

// The next slot opens with a stage that may be won behind the dialog.
void FreakCardInventoryUI::OnEnabled() {
    HearWhileEnabled(PlayerDataController::Instance()->OnNewBestStage, [this](uint64_t) { ShowSlots(); });
}

void FreakCardInventoryUI::SetTargetPresetId(int presetId) {
    targetPresetId = presetId;
    // Panels still open would speak of the preset before.
    ClosePanels();
}

void FreakCardInventoryUI::ClosePanels() {
    detailDialog->Close();
    // This raises OnClosed even if the picker was not open, which also takes the block behind it
    // away.
    selectDialog->Close();
    purchaseDialog->Close();
    synergyInfoRect->Close();
    guideRoot->Close();
}

// --- What it shows

void FreakCardInventoryUI::UpdateView() {
    auto player = PlayerDataController::Instance();
    // 0 means that no preset has been set yet.
    if (targetPresetId == 0) targetPresetId = player->GetCurrentMonsterCardPresetId();

    ShowSlots();
    MonsterCards cards = ShownCards();
    // The cards are needed here before the next line moves them into the list.
    autoUpgradeButton->SetGrey(!CardUpgrade::CanAutoUpgrade(cards, targetPresetId));
    _recyclableScrollRect->Show<FreakCardPart>(std::move(cards),
                                               [this](FreakCardPart& cell, const auto& card) { SetCell(cell, card); });
    _noCards->GetNode().SetActive(_recyclableScrollRect->Count() == 0);
    // The list is empty either because the player has no cards or because none passes the filter.
    _noCards->SetKey(player->GetMonsterCards().empty() ? "card_none_owned" : "card_none_found");

    _filter->Show(MonsterCardSystem::Get().inventoryFilter);
    UpdateSynergies();
    UpdatePresetButtons();
}

void FreakCardInventoryUI::ShowSlots() {
    // The locks have to match the best stage before the slots are drawn from them.
    MonsterCardSystem::CheckMonsterCardSlots();
    for (int slotIndex = 1; auto& slot : monsterCardSlotUIs) slot->UpdateView(slotIndex++, targetPresetId);
}

MonsterCards FreakCardInventoryUI::ShownCards() const {
    return MonsterCardSystem::Get().inventoryFilter.Sort(PlayerDataController::Instance()->GetMonsterCards(),
                                                         targetPresetId);
}

void FreakCardInventoryUI::SetCell(FreakCardPart& cell, const std::shared_ptr<MonsterCard>& card) {
    cell.presetId = targetPresetId;
    cell.Show(card);
    // The handler is set again with each card that the cell is given, so a press opens the card
    // now shown.
    cell.SetOnClick([this, card] { detailDialog->Open(card, targetPresetId); });
    // The exchange returns the old value, which is false only the first time. That first cell goes
    // on to become the tutorial's target, and all later calls end here.
    if (std::exchange(_hasTutorialTarget, true)) return;

    auto target = MakeComponent<ImageTutorial>();
    target->tutorialEventKey = "monster_card_inventory_item_1";
    cell.GetNode().Add(std::move(target));
}

void FreakCardInventoryUI::UpdateSynergies() {
    MonsterCardSystem& system = MonsterCardSystem::Get();
    // GetSynergyDic returns the last count, so the preset has to be counted first.
    system.UpdateSynergies(targetPresetId);

    // The stats have counted before this view does, so a rise is measured by what it showed last of this preset.
    auto [shown, isFirstLook] = _shownCounts.try_emplace(targetPresetId);
    std::vector<Synergy> counted;
    // The synergy is a copy, so the LastCount set below stays out of the system's own record.
    for (auto [id, synergy] : system.GetSynergyDic(targetPresetId)) {
        // If this view last showed 2 and the count is now 3, LastCount becomes 2 and the rise can
        // be seen. On the first look at a preset LastCount equals Count, so nothing seems to rise.
        // Counts of zero are remembered too, though not shown.
        int last = std::exchange(shown->second[id], synergy.Count);
        synergy.LastCount = isFirstLook ? synergy.Count : last;
        if (synergy.Count > 0) counted.push_back(synergy);
    }
    // The highest count comes first, and equal counts keep the order of their ids.
    std::ranges::stable_sort(counted, std::greater(), &Synergy::Count);

    FXIconSynergy::ShowAll(synergyIcons, counted);
    _noSynergies->SetActive(counted.empty());
    for (size_t i = 0; i < counted.size(); ++i) {
        const Synergy& synergy = counted[i];
        // If a synergy needs 2 cards and goes up to 4, one card reads 1/4 in the plain colour and
        // two read 2/4 in the bright one.
        bool activated = synergy.Count >= system.Options().CountMin(synergy.Id);
        // at() throws if more synergies are counted than there are icons, so the layout has to
        // hold enough of them.
        synergyIcons.at(i)->SetText(
            fmt::format("<color={}>{}</color>/<size=24><color=#CDB8DE>{}</color></size>",
                        activated ? "#f9f871" : "#fff3eb", synergy.Count, system.Options().CountMax(synergy.Id)),
            activated);
    }
}

// The presets beyond the buttons are those of the masters' trials, from which the player's own is not switched.
void FreakCardInventoryUI::UpdatePresetButtons() {
    // With five buttons, preset 5 still shows them and preset 6 hides them.
    presetButtons->GetNode().SetActive(targetPresetId <= std::ssize(presetButtons->_tabs));
    // A select event would run OnChangePreset, which ends in UpdateView and so comes back here.
    presetButtons->SelectSilently(PlayerDataController::Instance()->GetSelectedMonsterCardPresetId());
}

// --- Wearing

void FreakCardInventoryUI::OnStartEquip(std::shared_ptr<MonsterCard> card) {
    selectDialog->Open(std::move(card), monsterCardSlotUIs);
    detailDialog->Close();
    // The handler of OnClosed takes the block away again, whichever way the picker closes.
    backBlockOnSelectEquip->SetActive(true);
}

// The cases go by rank: an open picker takes the slot for its card, a worn card opens its details,
// and an empty slot closes open details. Only then does an unlocked slot give the hint; a locked
// one does nothing.
void FreakCardInventoryUI::OnClickSlot(int slotIndex) {
    if (selectDialog->Activated()) {
        Touches::Get().TurnOver(monsterCardSlotUIs[slotIndex - 1]->GetNode());  // a double click would also open it
        Equip(selectDialog->TargetMonster(), slotIndex);
    } else if (auto card = monsterCardSlotUIs[slotIndex - 1]->EquippedMonster())
        detailDialog->Open(card, targetPresetId);
    else if (detailDialog->GetNode().IsActive())
        detailDialog->Close();
    else if (monsterCardSlotUIs[slotIndex - 1]->GetState() == FreakCardSlotUI::State::Unlocked)
        GameUIController::ShowAlert("cards_pick_first");
}

// The card comes by value, so the coroutine still holds it after the wait, whatever the picker
// shows by then.
Task<> FreakCardInventoryUI::Equip(std::shared_ptr<MonsterCard> card, int slotIndex) {
    selectDialog->Close();  // first, so that no second press finds it open
    UIPowerText::UpdateLatestRoleForce();

    bool isEquipped = co_await PlayerDataController::Instance()->TryEquipMonsterCard(card, slotIndex, targetPresetId);
    // The view is redrawn after a failure too, so that it matches the save either way.
    UpdateView();
    if (!isEquipped) co_return GameUIController::ShowAlert("failed_to_equip_monstercard");

    UIPowerText::Show();
    ORVSound::PlaySound("yinxiao_kapian_zhuangbei");
    monsterCardSlotUIs[slotIndex - 1]->Celebrate();
}

// The order matters: the old power is taken while the old preset still counts, and the role's
// stats are counted anew for the new preset before the power is shown.
void FreakCardInventoryUI::OnChangePreset(int id) {
    UIPowerText::UpdateLatestRoleForce();
    PlayerDataController::Instance()->SetMonsterCardPreset(id);
    SetTargetPresetId(id);
    MainController::Instance()->GetRoleStatSystem().UpdateMonsterCardSystem();

    UpdateView();
    UIPowerText::Show();
}

// --- The other keys

void FreakCardInventoryUI::OnClickSynergy(const FXIconSynergy& icon) {
    detailDialog->Close();
    synergyInfoRect->Open(icon.Current(), targetPresetId);
}

void FreakCardInventoryUI::OnClickAutoUpgrade() {
    // AutoUpgrade is given the list as filtered, so cards that the filter hides are not offered to
    // it.
    MonsterCards upgraded = CardUpgrade::AutoUpgrade(ShownCards(), targetPresetId);
    if (upgraded.empty()) return GameUIController::ShowAlert("auto_monster_card_upgrade_target_not_exist");

    // The merge has changed the cards, so the view is redrawn before the results cover it.
    UpdateView();
    DialogReward::Get().showMonsterCardButtons = false;
    ShowUpgradeResults(eRewardDialogType::MonsterCard, upgraded);
}

void FreakCardInventoryUI::OpenGuide() {
    if (!TutorialController::HoldsKeys()) guideRoot->Open();
}
}
