/*
 * Joins mates and boxes to the rest of the player's save: histories, presets, notifications and
 * events. A mate comes in through AddMate, which also feeds the counter that opens places, and
 * leaves through RemoveMate, which clears it from the presets as well. Presets hold uids by place,
 * with 0 for an empty one. Places and slots are numbered from 1 here, while the arrays behind them
 * start at 0. To equip a mate, ask GetEquipableMateSlotIndex for the place first and then call
 * TryEquipMate.
 */
#include <algorithm>

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/stored_values.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {

uint64_t FirstMateStage() { return uint64_t(SpecDataController::GetOptionValue("MIN_STAGE_PET_OPEN")) + 1; }

void PlayerDataController::AddMate(const std::shared_ptr<Mate>& newMate) {
    // This number never goes down when mates leave, because it opens places in the presets and
    // ends the special purification time before the first mate.
    ++GetMateDataSet().acquiredMateCount;
    GetMateDataSet().TryAddNewMate(newMate);
    AddOnce(GetGamePlayData().mateAcquisitionHistory, newMate->id);
    AddMateElementAccHistory(newMate->element);
}

void PlayerDataController::RemoveMate(const std::shared_ptr<Mate>& mate) {
    // Cleared in all presets, not just the active one, so that none keeps the uid of a mate who is
    // gone.
    for (auto& preset : _playerData->matePresets) std::ranges::replace(preset->equippedMateUIDs, mate->uid, 0);
    GetMateDataSet().TryRemoveMate(mate);
}

void PlayerDataController::MergeInto(const Mate& target, const std::shared_ptr<Mate>& mate) {
    // Has to come before RemoveMate, which would empty these places. If mate 4 goes into target 9,
    // the places 7, 0, 4 become 7, 0, 9.
    for (auto& preset : _playerData->matePresets) std::ranges::replace(preset->equippedMateUIDs, mate->uid, target.uid);
    RemoveMate(mate);
}

std::vector<std::shared_ptr<Mate>> PlayerDataController::GetMateListById(int mateId) const {
    std::vector<std::shared_ptr<Mate>> found;
    std::ranges::copy_if(GetAllMates(), std::back_inserter(found), [&](auto& mate) { return mate->id == mateId; });
    return found;
}

bool PlayerDataController::IsMateAcquired(int mateId) const {
    // Asks the history and not the list, so a mate that was merged away still counts as acquired.
    return std::ranges::count(GetGamePlayData().mateAcquisitionHistory, mateId);
}

void PlayerDataController::AddMateElementAccHistory(int element) {
    if (element) AddOnce(GetGamePlayData().mateElementAccHistory, element);
}

void PlayerDataController::AddMateMilage(int value) {
    _playerData->mateMilage = Plus(_playerData->mateMilage, value);
    OnUpdateMateMilage.Raise();
}

void PlayerDataController::MateOpenCheck() {
    // The stored flag makes this happen once, however often it is called.
    if (Option().mateOpened || GetBestStage() < FirstMateStage()) return;
    Option().mateOpened = true;
    OnMatesOpened.Raise();
}

// Mates in use

std::vector<std::shared_ptr<Mate>> PlayerDataController::GetEquippedMateDatas(int presetId) const {
    std::vector<std::shared_ptr<Mate>> mates;
    if (auto preset = GetMatePreset(presetId))
        for (int uid : preset->equippedMateUIDs)
            if (auto mate = GetMateDataSet().uidDic.Find(uid)) mates.push_back(mate);
    return mates;
}

bool PlayerDataController::TryEquipMate(const Mate& mate, int slot, int presetId) {
    auto preset = GetMatePreset(presetId);
    // Refuses a second mate of the same id, even with another uid. Whoever already stands in the
    // chosen place is simply replaced.
    if (!preset || std::ranges::count(GetEquippedMateDatas(presetId), mate.id, &Mate::id)) return false;
    preset->equippedMateUIDs.at(slot - 1) = mate.uid;
    return true;
}

bool PlayerDataController::TryUnEquipMate(const Mate& mate, int presetId) {
    auto preset = GetMatePreset(presetId);
    // Also keeps the 99 of a mate that is not in the preset from being used as an index below.
    if (!preset || !mate.IsEquipped(presetId)) return false;
    preset->equippedMateUIDs[mate.EqIndex(presetId)] = 0;
    return true;
}

int PlayerDataController::GetEquipableMateSlotIndex(int presetId, int mateId) {
    auto preset = GetMatePreset(presetId);
    if (!preset) return -1;
    int free = -1;
    // Goes down from 3 so that the last free place noted is the lowest: with 1 and 3 free the
    // result is 1.
    for (int slot = 3; slot >= 1; --slot) {
        if (IsMateEquipSlotLocked(slot)) continue;
        int& uid = preset->equippedMateUIDs[slot - 1];
        auto mate = GetMateDataSet().uidDic.Find(uid);
        if (mate && mate->id == mateId) {
            // More than a lookup: a mate of the same id is taken out and its place returned, so
            // that TryEquipMate then accepts the new one.
            uid = 0;
            return slot;
        }
        if (!uid) free = slot;
    }
    return free;
}

bool PlayerDataController::IsEquippedMate(const Mate& mate) const {
    return mate.IsEquipped(1) || mate.IsEquipped(2) || mate.IsEquipped(3);
}

std::string PlayerDataController::GetTimeRemainedForMateTaskReset() const {
    return Utils::GetClockText(GetMateTaskDataSet().TimeToReset());
}

// Boxes

std::shared_ptr<MateBoxItem> PlayerDataController::AddMateBox(int id, const std::string& where) {
    uint64_t before = GetAllMateBoxes().size();
    // Raised before the box is in the list, so the amount afterwards is calculated and a listener
    // that counts boxes still sees the old number.
    OnItemChange.Raise(
        {.item = StuffType::Cage, .isGain = true, .amount = 1, .before = before, .after = before + 1, .where = where});
    auto box = std::make_shared<MateBoxItem>();
    box->id = id;
    GetMateDataSet().AddMateBox(box);
    if (id == MateBoxItem::TutorialId && !CheckDialogueHistory(Dialogue::FirstMate)) {
        MainController::Instance()->SetNotification(NotificationPath::MatePack, true);
        OrvaneGameEventManager::SendEvent(TriggerEvent::UnlockMate);
    }
    return box;
}

void PlayerDataController::RemoveMateBox(const std::shared_ptr<MateBoxItem>& item, const std::string& where) {
    uint64_t before = GetAllMateBoxes().size();
    // The amount is unsigned, and 0 minus 1 would wrap round to a huge number.
    uint64_t after = before ? before - 1 : 0;
    OnItemChange.Raise(
        {.item = StuffType::Cage, .isGain = false, .amount = 1, .before = before, .after = after, .where = where});
    GetMateDataSet().RemoveMateBox(item);
}

std::vector<int> PlayerDataController::GetAvailablePurificationSlotIndexes() const {
    std::vector<int> free;
    for (int slot = 1; slot <= GetMatePurificationSlotCapacity(); ++slot)
        if (!GetPurifyingSlot(slot)) free.push_back(slot);
    return free;
}

int PlayerDataController::GetAvailablePurificationSlotIndex() const {
    auto free = GetAvailablePurificationSlotIndexes();
    // The lowest free slot, or -1 if all are taken.
    return free.empty() ? -1 : free.front();
}

bool PlayerDataController::TryAddSlotCapacity() {
    constexpr int mostSlots = 2;
    // Sets the capacity and looks at the old value in one step: the first call goes from 1 to 2
    // and raises the event, later ones return false.
    if (std::exchange(GetMateDataSet().slotCapacity, mostSlots) == mostSlots) return false;

    GetMateDataSet().OnUpdateMateBox.Raise();
    return true;
}
}
