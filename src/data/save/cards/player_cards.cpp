/*
 * Looks after the player's monster cards: collecting, removing, merging and wearing them, their
 * mileage and the moment they become available. Presets hold uids, not cards, so whoever removes
 * or merges a card has to change the uids in every preset too. Equipping and unequipping return
 * false without any change when refused; otherwise they wait for the stat update before they
 * return true.
 */
#include <algorithm>

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {

uint64_t FirstCardStage() {
    auto rows = SpecDataController::Instance()->GetMonsterCardOptions("card_point_stage_reward");
    // Only the first row counts. Without rows the result is 0, which every player has reached.
    return rows.empty() ? 0 : static_cast<uint64_t>(rows.front()->index);
}

void PlayerDataController::AddMonsterCard(const std::shared_ptr<MonsterCard>& monsterCard) {
    // Comes first, so that a refused card does not use up the reward for the first one.
    if (!monsterCard->Spec()) return LogError("Failed to acq monstercard, Spec is not exist. {}", monsterCard->DicId());
    // The exchange sets the flag and returns its old value in one step, so the post is added for
    // the first card only.
    if (!std::exchange(GetGamePlayData().firstMonsterCardRewarded, true)) {
        _playerData->AddLocalPost("cardPoint1", 500, "first_monster_card_reward");
        MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
    }
    GetMonsterCardDataSet().Add(monsterCard);
}

// Takes the pointer by value: the coroutine then keeps the card alive while it waits, even after
// the collection has let go of it.
Task<> PlayerDataController::RemoveMonsterCard(std::shared_ptr<MonsterCard> monsterCard) {
    if (!monsterCard) co_return;

    int uid = monsterCard->uid;
    // Has to be asked before the presets are cleared below; afterwards the answer would be false
    // every time.
    bool isInUse = IsEquippedMonsterCard(*monsterCard, GetCurrentMonsterCardPresetId());
    GetMonsterCardDataSet().Remove(monsterCard);
    // Goes through all presets, as the card may also be worn in ones that are not active.
    for (auto& preset : _playerData->cardPresets) std::ranges::replace(preset->equippedCardUIDs, uid, 0);
    // Cards worn only in other presets do not affect the current stats.
    if (isInUse) co_await OnUpdateCardStats.Raise();
}

void PlayerDataController::MergeInto(const MonsterCard& target, const std::shared_ptr<MonsterCard>& card) {
    // Hands the place over before the removal: if card 7 is in slot 3 and the target is 4, slot 3
    // now holds 4. In the opposite order the removal would have emptied the slot.
    for (auto& preset : _playerData->cardPresets) std::ranges::replace(preset->equippedCardUIDs, card->uid, target.uid);
    RemoveMonsterCard(card);
}

// The cards come in the order of their slots, but uids that the index does not find are skipped. A
// place in the result therefore says nothing about the slot. An unknown preset gives an empty
// list.
std::vector<std::shared_ptr<MonsterCard>> PlayerDataController::GetEquippedMonsterCardDatas(int presetId) const {
    std::vector<std::shared_ptr<MonsterCard>> cards;
    if (auto preset = GetMonsterCardPreset(presetId))
        for (int uid : preset->equippedCardUIDs)
            if (auto card = GetMonsterCardDataSet().uidDic.Find(uid)) cards.push_back(card);
    return cards;
}

bool PlayerDataController::IsEquippedMonsterCard(const MonsterCard& card, int presetId) const {
    auto preset = GetMonsterCardPreset(presetId);
    bool isOwned = card.uid != 0;  // a card that is only shown has the uid of an empty slot
    return preset && isOwned && std::ranges::count(preset->equippedCardUIDs, card.uid);
}

Task<bool> PlayerDataController::TryEquipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int slot, int presetId) {
    auto preset = GetMonsterCardPreset(presetId);
    auto& slots = GetMonsterCardSlots();
    if (!monsterCard->IsOwned()) co_return false;
    // The range is checked before the slot is read, as slots count from 1 and the array from 0.
    if (!preset || slot < 1 || slot > std::ssize(slots) || slots[slot - 1].Locked()) co_return false;
    // A preset holds one card of each kind: if kind 12 is in slot 2 and another of that kind goes
    // into slot 5, slot 2 is emptied. This also lets a card move to another slot. It has to run
    // before the new uid is entered, or it would clear that one too.
    for (int& uid : preset->equippedCardUIDs) {
        auto worn = GetMonsterCardDataSet().uidDic.Find(uid);
        if (worn && worn->monsterType == monsterCard->monsterType) uid = 0;
    }
    preset->equippedCardUIDs[slot] = monsterCard->uid;
    co_await OnUpdateCardStats.Raise();
    co_return true;
}

Task<bool> PlayerDataController::TryUnequipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int presetId) {
    if (!IsEquippedMonsterCard(*monsterCard, presetId)) co_return false;
    // Zero marks the slot as empty; the card itself stays in the collection.
    std::ranges::replace(GetMonsterCardPreset(presetId)->equippedCardUIDs, monsterCard->uid, 0);
    co_await OnUpdateCardStats.Raise();
    co_return true;
}

void PlayerDataController::AddMonsterCardMileage(int value) {
    _playerData->monsterCardMileage = Plus(_playerData->monsterCardMileage, value);
    OnUpdateMonsterCardMileage.Raise();
}

void PlayerDataController::AddMonsterCardMileageLevel() {
    ++_playerData->monsterCardMileageLevel;
    OnUpdateMonsterCardMileage.Raise();
}

void PlayerDataController::MonsterCardOpenCheck() {
    // Reaching the stage is enough: if 30 is needed, a best stage of 30 opens the cards.
    if (Option().monsterCardOpened || GetBestStage() < FirstCardStage()) return;
    // Set before anything is sent, so a listener that leads back here finds the work done.
    Option().monsterCardOpened = true;
    if (!CheckDialogueHistory(Dialogue::Cards)) OrvaneGameEventManager::SendEvent(TriggerEvent::UnlockMonsterCard);
    OnMonsterCardsOpened.Raise();
}
}
