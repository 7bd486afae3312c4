// All mates and mate boxes of the player, and the places in which mates are worn.
#pragma once
#include <array>

#include "data/save/uid_index.h"
#include "engine/time/event.h"
#include "mate.h"
#include "mate_box_item.h"

namespace Orvane {

struct MateDataSet {
    struct MateEquipSlot {
        int slotId = 0;

        FIELDS(slotId)
    };

    void CheckUID();  // after the save was read
    void TryAddNewMate(const std::shared_ptr<Mate>& newMate);
    bool TryRemoveMate(const std::shared_ptr<Mate>& mate);
    bool IsSlotLocked(int slotIndex) const;  // 1 to 3: the last two open with the number of mates ever acquired
    UidIndex<Mate> uidDic;

    void AddMateBox(const std::shared_ptr<MateBoxItem>& boxItem);
    void RemoveMateBox(const std::shared_ptr<MateBoxItem>& boxItem);
    std::shared_ptr<MateBoxItem> GetPurifyingSlot(int slotIndex) const;  // the box in it
    Event<> OnUpdateMateBox;

    int acquiredMateCount = 0;  // ever
    int slotCapacity = 1;       // slots in which boxes are purified
    int EquippedMateBoxId = 0;
    std::vector<std::shared_ptr<Mate>> mateList;  // in the order in which they came
    std::vector<std::shared_ptr<MateBoxItem>> mateBoxList;
    std::array<MateEquipSlot, 3> mateEquipSlots{{{1}, {2}, {3}}};

    FIELDS(acquiredMateCount, slotCapacity, EquippedMateBoxId, mateList, mateBoxList, mateEquipSlots)
};

struct MatePreset {
    bool activated = false;
    int presetId = 0;
    std::array<int, 3> equippedMateUIDs{};  // by place; 0: nobody

    FIELDS(activated, presetId, equippedMateUIDs)
};
}
