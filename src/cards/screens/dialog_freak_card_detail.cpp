/*
 * Draws the name, synergies, stats and leader effect of the card that its cell holds. Open has to
 * hand over a card and a preset before UpdateView runs, which reads the card without a check.
 * Owned cards get the action buttons, others the star picker. Taking a card off or returning from
 * the upgrade dialog also refreshes the inventory above this panel.
 */
#include "dialog_freak_card_detail.h"

#include "data/save/player_data_controller.h"
#include "dialog_freak_upgrade.h"
#include "freak_card_inventory_ui.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(DialogFreakCardDetail)

namespace {
constexpr Color leaderCardActivedTextColor{1, .835f, .494f, 1}, leaderCardActivedDescTextColor{1, .819f, .686f, 1};
constexpr Color leaderInactivedTextColor{.611f, .505f, .495f, 1};
}

void DialogFreakCardDetail::OnCreated() {
    closeButton->OnClick([this] { Close(); });
    equipButton->OnClick([this] { Inventory().OnStartEquip(cell->Data()); });
    unEquipButton->OnClick([this] { OnClickUnequip(); });
    upgradeButton->OnClick([this] { OnClickUpgrade(); });
    Hear(_sg->onSelect, [this](int star) { OnClickStar(star); });
    for (auto& icon : icons) icon->OnClick([this, icon] { synergyInfoRect->Open(icon->Current(), _presetId); });
}

void DialogFreakCardDetail::Open(std::shared_ptr<MonsterCard> card, int presetId) {
    _presetId = presetId;
    cell->Show(std::move(card));
    PopUp(GetNode());
    UpdateView();
}

void DialogFreakCardDetail::Close() {
    // Left open, it would still speak of this card when the panel shows the next.
    synergyInfoRect->Close();
    GetNode().SetActive(false);
}

void DialogFreakCardDetail::UpdateView() {
    const MonsterCard& card = *cell->Data();
    bool isEquipped = card.IsEquipped(_presetId);
    _actions->SetActive(card.IsOwned());
    equipButton->GetNode().SetActive(!isEquipped);
    unEquipButton->GetNode().SetActive(isEquipped);
    upgradeButton->GetNode().SetActive(!card.IsMaxValue());
    _sg->GetNode().SetActive(!card.IsOwned());
    // A select event here would run OnClickStar, which makes a new sample and calls this method
    // again.
    _sg->SelectSilently(card.star);

    cell->UpdateView();
    nameText->Set(card.Name());
    FXIconSynergy::ShowAll(icons, card.Synergies());
    for (int i = 0; i < CardStat::Count; ++i) stats[i]->Show(CardStat::Of(card, i));
    ShowLeaderEffect();
}

void DialogFreakCardDetail::ShowLeaderEffect() {
    const MonsterCard& card = *cell->Data();
    // A leader card is idle unless it lies in the leader slot of this preset. Other cards are
    // never idle, and their tag is hidden.
    bool isIdle = card.IsLeaderCard() && !card.IsEquippedInLeaderCardSlot(_presetId);

    leaderEffectTag->SetActive(card.IsLeaderCard());
    iconLeader->grey = isIdle;
    textLeader->SetKey(isIdle ? "card_leader_idle" : "card_leader_effect");
    textLeader->SetColor(isIdle ? leaderInactivedTextColor : leaderCardActivedTextColor);
    stats[CardStat::LeaderEffect]->SetColor(isIdle ? leaderInactivedTextColor : leaderCardActivedDescTextColor);
}

// On a new sample, so that no card of the player's or of the catalogue changes.
void DialogFreakCardDetail::OnClickStar(int star) {
    cell->Show(MonsterCard::Create(cell->Data()->monsterType, cell->Data()->grade, star));
    UpdateView();
}

void DialogFreakCardDetail::OnClickUnequip() {
    PlayerDataController::Instance()->TryUnequipMonsterCard(cell->Data(), _presetId);
    Inventory().UpdateView();
    Close();
}

void DialogFreakCardDetail::OnClickUpgrade() {
    auto* dialog = DialogManager::Instance()->GetDialog<DialogFreakUpgrade>(DialogType::DialogMonsterCardUpgrade);
    // The dialog draws its target as it opens, so the target has to be set first.
    dialog->SetUpgradeTarget(cell->Data(), _presetId);
    dialog->Open();
    // One field holds the subscription, so each press replaces that of the last.
    _upgradeClosing = dialog->OnDialogClosed.Subscribe([this] { OnUpgradeDialogClosed(); });
}

void DialogFreakCardDetail::OnUpgradeDialogClosed() {
    // The panel may have been closed while the upgrade dialog was open.
    if (!IsActive()) return;

    UpdateView();
    Inventory().UpdateView();
}

// The result is dereferenced without a check, so callers need an inventory above this panel.
FreakCardInventoryUI& DialogFreakCardDetail::Inventory() const { return *GetNode().FindAbove<FreakCardInventoryUI>(); }
}
