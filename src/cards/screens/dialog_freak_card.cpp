/*
 * Switches between the summon page and the inventory, and refreshes only the page in view. Opening
 * points the inventory at the current preset before the first refresh. Turning the page or closing
 * puts away the small panels of both pages.
 */
#include "dialog_freak_card.h"

#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(DialogFreakCard)

void DialogFreakCard::OnCreated() {
    selectGroup->SelectSilently(SummonPage);
    selectGroup->SetPages({monsterCardSummonUI->GetNode(), monsterCardInventoryUI->GetNode()});
    selectGroup->isLocked = [this](int) { return monsterCardSummonUI->IsAnimating(); };
    selectGroup->OnEventChangeIndex = [this] {
        ClosePanels();
        UpdateView();
    };
}

void DialogFreakCard::OnOpened() {
    monsterCardInventoryUI->SetTargetPresetId(PlayerDataController::Instance()->GetCurrentMonsterCardPresetId());
    UpdateView();
}

void DialogFreakCard::UpdateView() {
    // The other page may be out of date until the turn to it calls this again.
    if (selectGroup->CurrentSelectedTabIndex() == SummonPage)
        monsterCardSummonUI->UpdateView();
    else
        monsterCardInventoryUI->UpdateView();
}

void DialogFreakCard::OnClosed() {
    ClosePanels();
    PlayerDataController::Instance()->saveCalled = true;
}

void DialogFreakCard::ClosePanels() {
    monsterCardSummonUI->CloseMiniDialogs();
    monsterCardInventoryUI->ClosePanels();
}
}
