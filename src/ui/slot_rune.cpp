#include "slot_rune.h"

#include "data/save/abilities/ability.h"
#include "data/save/abilities/card_abilities.h"
#include "data/tables/spec_data_controller.h"
#include "game_resource_controller.h"

namespace Orvane {
COMPONENT(SlotRune)

void SlotRune::OnCreated() {
    Hear(onClick, [this] { OnClickSlot(); });
}

void SlotRune::SetEmpty() {
    _icon->GetNode().SetActive(false);
    lockIcon->SetActive(false);
    addSlotIcon->GetNode().SetActive(false);
    notificationUI->UpdateView(false);
}

void SlotRune::SetLock() {
    SetEmpty();
    lockIcon->SetActive(true);
}

bool SlotRune::SetToLock(int slotIndex, int level) {
    bool isReached = level >= Rune::UnlockLevels.at(size_t(slotIndex));

    _icon->GetNode().SetActive(false);
    lockIcon->SetActive(!isReached);
    addSlotIcon->GetNode().SetActive(isReached);
    notificationUI->UpdateView(isReached);
    return isReached;
}

void SlotRune::SetData(std::shared_ptr<Rune> rune) {
    _rune = std::move(rune);
    SetLock();
    if (!_rune || _rune->id == 0) return;

    lockIcon->SetActive(_rune->locked);
    _icon->GetNode().SetActive(true);
    UpdateSlot();
}

void SlotRune::UpdateSlot() {
    if (outLine) outLine->SetActive(IsSelected);
    _goEqFx->SetActive(false);

    auto* row = _rune ? SpecDataController::Instance()->GetRuneSpecdata(_rune->id) : nullptr;
    if (!row) return;

    _icon->SetPicture(GameResourceController::GetRuneIcon(row->icon_id));
    _icon->grey = _rune->enabled && !IsHaveRune(_rune->id);  // a card rune without its cards
}

void SlotRune::OnClickSlot() {
    if (auto tell = OnSlotClicked) tell(*this);
}
}
