// What is read and written in one line, in the order of the header.
#include <algorithm>

#include "abilities/ability_counts.h"
#include "engine/base/numbers.h"
#include "player_data.h"
#include "player_data_controller.h"
#include "save_document.h"

namespace Orvane {
namespace {
// Changes the counter in place, so the caller passes the field of the save itself.
void Count(uint64_t& counter, uint64_t n) { counter = Plus(counter, n); }
}

// There must be a save: ask HasPlayerData first, since a null pointer is not caught here. The
// controller is const in this call but the save is not, and changes made through the reference do
// not set saveCalled. The reference lasts as long as the PlayerData object, so fetch it anew after
// a Load.
PlayerData& PlayerDataController::GetPlayerData() const { return *_playerData; }

GamePlayData& PlayerDataController::GetGamePlayData() const { return _playerData->gamePlayData; }

PlayerOption& PlayerDataController::Option() const { return _playerData->option; }

// A copy that is there but not marked valid counts as none. The pointer is tested first, so that
// isValid is not read through null.
bool PlayerDataController::ServerDataExist() const { return _serverPlayerData && _serverPlayerData->isValid; }

// Made from the save in memory, so it includes changes that have not been written to the device
// yet.
std::string PlayerDataController::GetPlayerDataString() const { return WriteSave(*_playerData); }

// Sets only this flag. syncRewarded stays as it is, so a sync can be completed while its reward is
// still unpaid.
void PlayerDataController::SetToSyncCompleted() { _playerData->syncCompleted = true; }

bool PlayerDataController::SyncCompleted() const { return _playerData->syncCompleted; }

bool PlayerDataController::SyncRewarded() const { return _playerData->syncRewarded; }

Currency& PlayerDataController::GetCurrency() const { return _playerData->currency; }

// Answers 1 while there is no save, so it can be asked early. GetExp and the other readers around
// it need a save.
int64_t PlayerDataController::GetLevel() const { return _playerData ? _playerData->obscuredlevel : 1; }

// Stores the level alone: exp stays as it is, and no event is raised here.
void PlayerDataController::SetLevel(int level) { _playerData->obscuredlevel = level; }

int64_t PlayerDataController::GetExp() const { return _playerData->exp; }

int64_t PlayerDataController::GetNeedExp() const { return _playerData->GetNeedExp(); }

// PlayerData does the levelling and takes a float. Whole numbers up to 16,777,216 convert exactly;
// above that some are rounded, as 16,777,217 becomes 16,777,216.
bool PlayerDataController::AddExp(int amount) { return _playerData->AddExp(static_cast<float>(amount)); }

bool PlayerDataController::IsHighestLevel() const { return _playerData->IsHighestLevel(); }

// Stages count from 1 for callers, so a stored 0 is read as 1. The type is named because std::max
// needs both arguments to have the same one.
uint64_t PlayerDataController::GetStage() const { return std::max<uint64_t>(1, _playerData->_stageObscured); }

// Not raised to 1 as in GetStage: a stored 0 comes back as 0.
uint64_t PlayerDataController::GetBestStage() const { return _playerData->_bestStageObscured; }

uint64_t PlayerDataController::GetNowBestStage() const { return _playerData->_nowBestStageObscured; }

int PlayerDataController::GetMaxCountOfRushAlready() const { return _playerData->MaxRushCount; }

ShopProduct& PlayerDataController::GetShopProduct() const { return _playerData->shopProduct; }

VipInfo& PlayerDataController::GetVipInfo() const { return _playerData->vipInfo; }

int PlayerDataController::GetVipLevel() const { return GetVipInfo()._obscuredVip; }

int PlayerDataController::GetVipPoint() const { return GetVipInfo()._obscuredPoint; }

int PlayerDataController::GetAccumulatedVipPoint() const { return GetVipInfo()._accumulatedPoint; }

SeasonPassInfo& PlayerDataController::GetSeasonPassInfo() const { return _playerData->seasonPassInfo; }

int PlayerDataController::GetEquipmentMilage() const { return _playerData->equipmentMilage; }

// Counts the payment but not its value. AddTotalPayment keeps the sum, and neither calls the
// other, so a purchase needs both.
void PlayerDataController::AddPayCount() { ++_playerData->profile.payCount; }

int PlayerDataController::GetPayCount() const { return _playerData->profile.payCount; }

void PlayerDataController::AddTotalPayment(float usd) { _playerData->profile.totalPayment += usd; }

float PlayerDataController::GetTotalPayment() const { return _playerData->profile.totalPayment; }

SeasonEvents& PlayerDataController::GetSeasonEventData() const { return _playerData->seasonEvent; }

BiweeklyEventDataSet& PlayerDataController::GetBiweeklyEventDataSet() const {
    return _playerData->biweeklyEventDataset;
}

// Takes a number of kills at once and adds it to a field of PlayerData. This is not the count
// behind GetTotalKillCount, which lies in GamePlayData and is fed apart from it.
void PlayerDataController::AddMonsterKillCnt(uint64_t n) { Count(_playerData->monsterKillCnt, n); }

void PlayerDataController::AddEqGetCnt(uint64_t n) { Count(_playerData->eqGetCnt, n); }

void PlayerDataController::AddMidBossKillCnt(uint64_t n) { Count(_playerData->midBossKillCnt, n); }

void PlayerDataController::AddReturnCnt(uint64_t n) { Count(_playerData->returnCnt, n); }

uint64_t PlayerDataController::GetMonsterKillCnt() const { return _playerData->monsterKillCnt; }

uint64_t PlayerDataController::GetEqGetCnt() const { return _playerData->eqGetCnt; }

uint64_t PlayerDataController::GetMidBossKillCnt() const { return _playerData->midBossKillCnt; }

uint64_t PlayerDataController::GetReturnCnt() const { return _playerData->returnCnt; }

// Counts one kill for this kind of monster, where AddMonsterKillCnt takes an amount and knows no
// kinds.
void PlayerDataController::AddKillCount(int monsterId) { GetGamePlayData().AddKillCount(monsterId); }

std::shared_ptr<KillCount> PlayerDataController::GetKillCount(int monsterId) const {
    return GetGamePlayData().GetKillCount(monsterId);
}

int PlayerDataController::GetTotalKillCount() const { return GetGamePlayData().totalKillCount; }

void PlayerDataController::ResetKillCount() { GetGamePlayData().ResetKillCount(); }

int PlayerDataController::GetReturningCount() const { return GetGamePlayData().returningCount; }

int PlayerDataController::GetRepeatableDungeonGoldCount() const {
    return GetGamePlayData().repeatAbleDungeonGoldClearCount;
}

int PlayerDataController::GetRepeatableJewelDungeonCount() const {
    return GetGamePlayData().repeatAbleJewelDungeonClearCount;
}

int PlayerDataController::GetRepeatableScrollDungeonCount() const {
    return GetGamePlayData().repeatAbleScrollDungeonClearCount;
}

// Does not look for the key first, so adding it twice stores it twice. A caller that wants it once
// asks IsFirstEncounter before.
void PlayerDataController::AddEncounterHistory(const std::string& bossKey) {
    GetGamePlayData().encounterHistory.push_back(bossKey);
}

std::shared_ptr<Mission> PlayerDataController::GetCurrentMission() const { return GetGamePlayData().currentMission; }

// Replaces the mission that was there. An empty pointer leaves the player without one.
void PlayerDataController::SetCurrentMission(std::shared_ptr<Mission> mission) {
    GetGamePlayData().currentMission = std::move(mission);
}

// The day stored in the save, not worked out from the clock, so it can lag behind today until it
// is set again. The same goes for the week below.
int PlayerDataController::DayFromBase() const { return _playerData->dayFromBase; }

int PlayerDataController::WeekFromBase() const { return _playerData->weekFromBase; }

// The live list of the save, as with the weekly and permanent ones: bind it with auto&, or changes
// go into a copy.
PlayerDataController::Tasks& PlayerDataController::GetDailyTaskAll() const { return _playerData->dailyTasks; }

PlayerDataController::Tasks& PlayerDataController::GetWeeklyTaskAll() const { return _playerData->weeklyTasks; }

PlayerDataController::Tasks& PlayerDataController::GetPermenantTaskAll() const { return _playerData->permenantTasks; }

// Empties the list and puts nothing in. References to the vector stay valid, but iterators and
// references to its elements do not.
void PlayerDataController::SetPermanentTask() { _playerData->permenantTasks.clear(); }

EquipmentInventory& PlayerDataController::GetEquipmentInventory() const { return _playerData->equipmentInventory; }

// Both weapons have the same equipment type, so only the hand tells them apart: none is named
// here, while Weapon2 asks for SecondHand.
PlayerDataController::Equipment PlayerDataController::Weapon1() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Weapon);
}

PlayerDataController::Equipment PlayerDataController::Weapon2() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Weapon, EquipmentInventory::SecondHand);
}

// Helmet, armor, shoes, neckless and rings are each asked for by type alone, as no second place of
// theirs is named.
PlayerDataController::Equipment PlayerDataController::Helmet() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Helmet);
}

PlayerDataController::Equipment PlayerDataController::Armor() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Armor);
}

PlayerDataController::Equipment PlayerDataController::Shoes() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Shoes);
}

PlayerDataController::Equipment PlayerDataController::Neckless() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Neckless);
}

PlayerDataController::Equipment PlayerDataController::Rings() const {
    return GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Rings);
}

AbilityDataSet& PlayerDataController::GetAbilityDataSet() const { return _playerData->abilityDataSet; }

// The list cannot be changed through this reference, but the abilities in it can, since the
// pointers are not to const.
const std::vector<std::shared_ptr<Ability>>& PlayerDataController::GetActiveAbilityList(
    eWeaponClass weaponClass) const {
    return GetAbilityDataSet().GetActiveAbilityList(weaponClass);
}

// A card twin shares the entry of its ability: with 16 abilities, id 17 gives ability 1 and id 20
// gives ability 4, while 16 stays 16. The count is taken off only once, so ids are expected to
// stay within 32.
std::shared_ptr<Ability> PlayerDataController::GetAbility(int id) const {
    return GetAbilityDataSet().GetAbility(id > AbilityCount ? id - AbilityCount : id);
}

std::shared_ptr<WeaponProficiency> PlayerDataController::GetWeaponProficiency(eWeaponClass weaponClass) const {
    return GetAbilityDataSet().GetWeaponProficiency(weaponClass);
}

int PlayerDataController::WeaponIndex() const { return _playerData->weaponIndex; }

// Stores the index without checking its range and raises no event here. It does not count a swap
// either: that is AddWeaponSwapCount.
void PlayerDataController::SetWeaponIndex(int index) { _playerData->weaponIndex = index; }

void PlayerDataController::AddWeaponSwapCount() { ++GetGamePlayData().weaponSwapCount; }

int PlayerDataController::GetWeaponSwapCount() const { return GetGamePlayData().weaponSwapCount; }

void PlayerDataController::ResetSwapCount() { GetGamePlayData().weaponSwapCount = 0; }

SkinDataSet& PlayerDataController::GetSkinDataSet() const { return _playerData->skinDataSet; }

ReinforceDataSet& PlayerDataController::GetReinforceDataSet() const { return _playerData->reinforceDataSet; }

EliteDataSet& PlayerDataController::GetEliteDataSet() const { return _playerData->eliteDataSet; }

RelicsDataSet& PlayerDataController::GetRelicsDataSet() const { return _playerData->relicsDataSet; }

TitleDataSet& PlayerDataController::GetTitleDataSet() const { return _playerData->titleDataSet; }

SmithyDataSet& PlayerDataController::GetSmithyDataSet() const { return _playerData->smithyDataSet; }

EnhanceDungeonDataSet& PlayerDataController::GetEnhanceDungeonDataSet() const {
    return _playerData->enhanceDungeonDataSet;
}

// Kept in PlayerData itself and not in the set that GetEnhanceDungeonDataSet gives.
int PlayerDataController::GetEnhanceStage() const { return _playerData->enhanceStage; }

void PlayerDataController::SetEnhanceStage(int stage) { _playerData->enhanceStage = stage; }

DungeonMasterDataSet& PlayerDataController::GetDungeonMasterDataSet() const {
    return _playerData->masterDungeonDataSet;
}

// Writes straight into the dungeon's entry and leaves clearDiff alone.
void PlayerDataController::SetDiff(SideDungeon dungeon, int value) {
    GetGamePlayData().GetDungeonInfo(dungeon).diff = value;
}

int PlayerDataController::GetClearDiff(SideDungeon dungeon) const {
    return GetGamePlayData().GetDungeonInfo(dungeon).clearDiff;
}

// Goes through GamePlayData's own SetClearDiff, unlike SetDiff. Keep to this way instead of
// writing the field through GetDungeonInfo, so that the method is not passed by.
void PlayerDataController::SetClearDiff(SideDungeon dungeon, int value) {
    GetGamePlayData().SetClearDiff(dungeon, value);
}

bool PlayerDataController::IsNewDiff(SideDungeon dungeon) const {
    return GetGamePlayData().GetDungeonInfo(dungeon).isNew;
}

int PlayerDataController::GetRepeatableEquipmentDungeonCount() const {
    return GetGamePlayData().repeatAbleEquipmentDungeonClearCount;
}

MateDataSet& PlayerDataController::GetMateDataSet() const { return _playerData->mateDataSet; }

// The live list, shared with the save. Use AddMate and RemoveMate to change it, and do not call
// them while looping over it, since a vector that grows or shrinks invalidates iterators.
std::vector<std::shared_ptr<Mate>>& PlayerDataController::GetAllMates() const { return GetMateDataSet().mateList; }

bool PlayerDataController::IsMateEquipSlotLocked(int slot) const { return GetMateDataSet().IsSlotLocked(slot); }

int PlayerDataController::GetMateMilage() const { return _playerData->mateMilage; }

// Also the live list. Changes made here directly carry no `where`, which AddMateBox and
// RemoveMateBox take for the reports.
std::vector<std::shared_ptr<MateBoxItem>>& PlayerDataController::GetAllMateBoxes() const {
    return GetMateDataSet().mateBoxList;
}

std::shared_ptr<MateBoxItem> PlayerDataController::GetPurifyingSlot(int slot) const {
    return GetMateDataSet().GetPurifyingSlot(slot);
}

// How many slots there are, taken or not. GetAvailablePurificationSlotIndexes tells which are
// free.
int PlayerDataController::GetMatePurificationSlotCapacity() const { return GetMateDataSet().slotCapacity; }

MateTaskDataSet& PlayerDataController::GetMateTaskDataSet() const { return _playerData->mateTaskDataSet; }

std::vector<std::shared_ptr<MateTask>>& PlayerDataController::GetMateTasks() const {
    return GetMateTaskDataSet().mateTasks;
}

int PlayerDataController::GetMateTaskLevel() const { return GetMateTaskDataSet().Level(); }

void PlayerDataController::UpdateMateTask() { GetMateTaskDataSet().UpdateData(); }

void PlayerDataController::CompleteMateTask(const std::shared_ptr<MateTask>& mateTask) {
    GetMateTaskDataSet().Complete(mateTask);
}

// Only the sign matters, whatever the unit of the duration: -1 means that the time is over, while
// exactly 0 does not yet.
bool PlayerDataController::IsMateTaskResetTimeOver() const { return GetMateTaskDataSet().TimeToReset().count() < 0; }

MonsterCardDataSet& PlayerDataController::GetMonsterCardDataSet() const { return _playerData->monsterCardDataSet; }

std::vector<std::shared_ptr<MonsterCard>>& PlayerDataController::GetMonsterCards() const {
    return GetMonsterCardDataSet().monsterCardList;
}

// Always eight places, with indexes 0 to 7. Bind the result with auto&, since plain auto copies
// the array and changes would not reach the save.
std::array<MonsterCardSlot, 8>& PlayerDataController::GetMonsterCardSlots() const {
    return GetMonsterCardDataSet().monsterCardSlots;
}

int PlayerDataController::GetMonsterCardMileage() const { return _playerData->monsterCardMileage; }

// Stored by itself and not derived from the mileage: more mileage does not raise it,
// AddMonsterCardMileageLevel does.
int PlayerDataController::GetMonsterCardMileageLevel() const { return _playerData->monsterCardMileageLevel; }
}
