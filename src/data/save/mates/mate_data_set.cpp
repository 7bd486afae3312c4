/*
 * Keeps the list of mates and the index by uid in step, and holds the boxes with the slots they
 * occupy. CheckUID must run after loading, since the index is not saved and lookups by uid depend
 * on it.
 */
#include "mate_data_set.h"

#include <algorithm>

#include "data/tables/spec_data_controller.h"

namespace Orvane {

void MateDataSet::CheckUID() {
    slotCapacity = std::max(slotCapacity, 1);
    uidDic.Clear();
    for (auto& mate : mateList) {
        // Other code counts on grades from 1 to 6, so a saved value outside is pulled in.
        mate->grade = std::clamp(mate->grade, 1, Mate::MAX_GRADE);
        uidDic.Enter(mate);
    }
}

void MateDataSet::TryAddNewMate(const std::shared_ptr<Mate>& newMate) {
    mateList.push_back(newMate);
    uidDic.Enter(newMate);
}

bool MateDataSet::TryRemoveMate(const std::shared_ptr<Mate>& mate) {
    if (!std::erase(mateList, mate)) return false;
    uidDic.Remove(mate->uid);
    return true;
}

bool MateDataSet::IsSlotLocked(int slotIndex) const {
    if (slotIndex < 2) return false;
    // Place 2 reads the option ending in 1, place 3 the one ending in 2.
    auto option = fmt::format("PET_EQ_SLOT_UNLOCK_CONDITION_{}", slotIndex - 1);
    return acquiredMateCount < SpecDataController::GetOptionValue(option);
}

void MateDataSet::AddMateBox(const std::shared_ptr<MateBoxItem>& boxItem) {
    mateBoxList.push_back(boxItem);
    OnUpdateMateBox.Raise();
}

void MateDataSet::RemoveMateBox(const std::shared_ptr<MateBoxItem>& boxItem) {
    std::erase(mateBoxList, boxItem);
    OnUpdateMateBox.Raise();
}

std::shared_ptr<MateBoxItem> MateDataSet::GetPurifyingSlot(int slotIndex) const {
    // Boxes outside a slot carry 0, so ask with 1 or more.
    auto found = std::ranges::find(mateBoxList, slotIndex, &MateBoxItem::slotIndex);
    return found == mateBoxList.end() ? nullptr : *found;
}
}
