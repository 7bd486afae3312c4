/*
 * Keeps the list of cards and the index by uid in step. CheckUID rebuilds the index from the list
 * that was read; after that, Add and Remove change both together.
 */
#include "monster_card_data_set.h"

#include "data/tables/spec_data_controller.h"

namespace Orvane {

bool MonsterCardSlot::IsMasterSlot() const {
    auto rows = SpecDataController::Instance()->GetMonsterCardOptions("monster_card_slot");
    // Slots count from 1 and rows from 0. A slot without a row is no master slot.
    return slotIndex <= std::ssize(rows) && rows[slotIndex - 1]->val_1 == "1";
}

void MonsterCardDataSet::CheckUID() {
    // The number follows from the position, whatever the save held.
    for (int slot = 0; slot < std::ssize(monsterCardSlots); ++slot) monsterCardSlots[slot].slotIndex = slot + 1;
    uidDic.Clear();
    // Has to happen before the cards are entered, or the index would keep dropped ones.
    std::erase_if(monsterCardList, [](auto& card) { return !card->Spec(); });
    for (auto& card : monsterCardList) uidDic.Enter(card);
}

void MonsterCardDataSet::Add(const std::shared_ptr<MonsterCard>& card) {
    monsterCardList.push_back(card);
    uidDic.Enter(card);
}

void MonsterCardDataSet::Remove(const std::shared_ptr<MonsterCard>& card) {
    // The index is left alone unless this very card was in the list.
    if (std::erase(monsterCardList, card)) uidDic.Remove(card->uid);
}
}
