// All monster cards of the player, and the slots in which they are worn.
#pragma once
#include <array>
#include <vector>

#include "data/save/uid_index.h"
#include "monster_card.h"

namespace Orvane {

struct MonsterCardSlot {
    bool Locked() const { return slotIndex != 1 && locked && !purchased; }
    bool IsMasterSlot() const;  // only here a leader's effect counts

    int slotIndex = 0;  // 1 to 8
    bool locked = false;
    bool purchased = false;

    FIELDS(slotIndex, locked, purchased)
};

struct MonsterCardDataSet {
    using MonsterCardSlot = Orvane::MonsterCardSlot;

    void CheckUID();  // after the save was read; cards that the tables no longer have are dropped
    void Add(const std::shared_ptr<MonsterCard>& card);
    void Remove(const std::shared_ptr<MonsterCard>& card);
    UidIndex<MonsterCard> uidDic;

    std::vector<std::shared_ptr<MonsterCard>> monsterCardList;  // in the order in which they came
    std::array<MonsterCardSlot, 8> monsterCardSlots{{{1}, {2}, {3}, {4}, {5}, {6}, {7}, {8}}};

    FIELDS(monsterCardList, monsterCardSlots)
};

struct MonsterCardPreset {
    bool activated = false;
    int presetId = 0;
    std::array<int, 9> equippedCardUIDs{};  // by slot, from 1 on; 0: no card

    FIELDS(activated, presetId, equippedCardUIDs)
};
}
