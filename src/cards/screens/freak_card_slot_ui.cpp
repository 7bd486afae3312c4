/*
 * Shows one slot of a preset: it reads the lock and the worn card from the player's data and hands
 * the card to the inner cell. The state is then derived from the lock and that cell, so GetState
 * and EquippedMonster agree after UpdateView. The arrow and the celebration are separate effects
 * that leave the state alone.
 */
#include "freak_card_slot_ui.h"

#include "cards/monster_card_system.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/motions.h"
#include "ui/flourishes.h"

namespace Orvane {
COMPONENT(FreakCardSlotUI)

void FreakCardSlotUI::UpdateView(int slotIndex, int presetId) {
    auto player = PlayerDataController::Instance();
    // Slots count from 1, these lists from 0: slot 3 reads entry 2. equippedCardUIDs below takes
    // the slot number itself.
    const MonsterCardSlotInfo& info = MonsterCardSystem::Options().SlotInfos.at(slotIndex - 1);
    auto preset = player->GetMonsterCardPreset(presetId);
    // A missing preset counts as locked, which also keeps the lookup below from dereferencing it.
    bool isLocked = !preset || player->GetMonsterCardSlots().at(slotIndex - 1).Locked();

    cell->Show(isLocked ? nullptr
                        : player->GetMonsterCardDataSet().uidDic.Find(preset->equippedCardUIDs.at(slotIndex)));
    // Relies on the cell having been given its card just above.
    state = isLocked ? State::Locked : cell->Data() ? State::Equipped : State::Unlocked;
    for (int i = 0; i < std::ssize(stateGroup); ++i) stateGroup[i]->SetActive(State(i) == state);

    unlockConditionText->Set(
        ToLocalizedString("monster_card_slot_unlock_stage", Utils::GetThousandCommaText(info.unlockStage)));
    leaderIcon->SetActive(MonsterCardSystem::IsLeaderCardSlot(slotIndex));
    if (!purchaseButton) return;

    purchaseButton->GetNode().SetActive(MonsterCardSystem::CanPurchaseSlot(slotIndex));
    priceText->Set(Utils::GetThousandCommaText(info.unlockJewel));
}

void FreakCardSlotUI::ShowArrow(bool shown) {
    constexpr float high = 50, low = 30, seconds = .5f;
    constexpr int forEver = -1;
    // The bobbing loops without end, so the old one is stopped before a restart or hiding.
    Tweens::Get().KillAllOf(*_arrow);
    _arrow->SetActive(shown);
    if (!shown) return;

    _arrow->SetPosition({0, high});
    MoveYTo(*_arrow, low, seconds).Ease(Ease::InOutSine).Loops(forEver, /*thereAndBack=*/true).Real();
}

void FreakCardSlotUI::Celebrate() {
    constexpr float from = 1.3f, seconds = .25f;
    _shine->Play();
    Tweens::Get().KillAllOf(GetNode());
    SpringFrom(GetNode(), from, seconds);
}
}
