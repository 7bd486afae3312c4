// The one way to the player's save for everybody else: where it is kept, and what may be done with it.
// What takes more than a line stands with its subject: money in player_money.cpp, equipment in
// equipment/player_equipment.cpp.
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/numbers.h"
#include "player_data.h"
#include "player_events.h"
#include "save_document.h"

namespace Orvane {

struct AccountRecord;

class PlayerDataController : public MonoSingleton<PlayerDataController>, public PlayerEvents {
public:
    bool HasPlayerData() const { return _playerData != nullptr; }  // made or loaded
    PlayerData& GetPlayerData() const { return *_playerData; }
    GamePlayData& GetGamePlayData() const { return _playerData->gamePlayData; }
    PlayerData::Option& Option() const { return _playerData->option; }

    // Where the save is kept: here in memory, on this device, and on the game server
    enum class eDataPath { SERVER, BOTH };
    static constexpr const char* localPath = "orvane_player_data_local";
    bool Load(eDataPath dataPath);
    // Why a copy was set aside on this device. The player hears of it before that copy is written over.
    enum class SetAsideReason { LocalDamaged, ServerDamaged, LocalHadMore, ServerHadMore };
    std::vector<SetAsideReason> setAside;  // by the last Load
    // Takes what the server keeps. False when it cannot be read: then it lies aside on this device, and the server's
    // must not be written over before the player has agreed.
    bool TakeServerSave(const std::string& save, const std::string& metadata);
    void SetServerPlayerData(std::shared_ptr<PlayerData> data);
    void SetServerSaveTimestamp(double timestamp);
    void SetLastServerTimestamp(double timestamp);
    double GetLastServerTimestamp() const;  // -1: never
    bool ServerDataExist() const { return _serverPlayerData && _serverPlayerData->isValid; }
    bool LocalDataExist() const;

    bool MayWrite() const;     // there is a game to save, and saving is not switched off
    void Save();               // now
    void SaveBeforeLeaving();  // now, if there is a game to save and it may be written
    void AppendSave();         // soon: many requests become one write
    bool saveCalled = false;   // something has changed: the next automatic save writes it
    int saves = 0;             // written on this device since the start, and the time that it took
    double saveMicroseconds = 0;
    std::string SaveForUpload();  // writes it on this device too; empty while it may not be written
    std::string GetPlayerDataString() const { return WriteSave(*_playerData); }

    // A save is made or loaded, then prepared for play.
    void CreateNewPlayerData();
    Task<> Initialize();
    bool ProcessRewardSync();  // pays once for an account whose save has come over; false: not now
    void SetToSyncCompleted() { _playerData->syncCompleted = true; }
    bool SyncCompleted() const { return _playerData->syncCompleted; }
    bool SyncRewarded() const { return _playerData->syncRewarded; }
    void StartPlayTime();  // counts the seconds that are played

    // Who plays
    std::string UID, NickName;
    bool IsFirst = false;  // the account was made by this sign-in
    DateTime SignUpDate;
    std::string tempMail;  // address of a sign-in; the game's start copies it into the save
    void SetAccount(const AccountRecord& account, bool isFirst);
    void SetNickname(std::string nickname) { NickName = std::move(nickname); }

    // Money. `where` and the like name the change in reports. What cannot be paid changes nothing and gives false.
    bool AddCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where = "");
    bool SubCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where = "",
                     const std::string& detail = "", const std::string& category = "");
    bool SetCurrency(CurrencyType currencyType, uint64_t amount);
    template <class Callback> void UseCurrency(CurrencyType currencyType, uint64_t amount, Callback callback,
                                               const std::string& where = "", const std::string& detail = "",
                                               const std::string& category = "") {
        callback(SubCurrency(currencyType, amount, where, detail, category));
        AppendSave();
    }
    bool CurrencyIsEnough(CurrencyType currencyType, uint64_t amount) const;
    uint64_t GetCurrency(CurrencyType type) const;
    Currency& GetCurrency() const { return _playerData->currency; }

    bool AddGold(uint64_t amount) { return AddCurrency(CurrencyType::GOLD, amount); }
    bool SetGold(uint64_t amount) { return SetCurrency(CurrencyType::GOLD, amount); }
    bool AddGem(uint64_t amount, const std::string& where = "", const std::string& category = "");
    bool AddReinforceStone(uint64_t amount, const std::string& where = "") {
        return AddCurrency(CurrencyType::REINFORCE_STONE, amount, where);
    }
    bool SetReinforceStone(uint64_t amount) { return SetCurrency(CurrencyType::REINFORCE_STONE, amount); }
    bool AddEquipmentStone(uint64_t amount, const std::string& where = "") {
        return AddCurrency(CurrencyType::EQUIPMENT_STONE, amount, where);
    }
    bool AddAbilityStone(uint64_t amount, const std::string& where = "") {
        return AddCurrency(CurrencyType::ABILITY_STONE, amount, where);
    }
    bool AddCardPoint1(uint64_t amount) { return AddCurrency(CurrencyType::CARD_POINT_1, amount); }
    bool AddCardPoint2(uint64_t amount) { return AddCurrency(CurrencyType::CARD_POINT_2, amount); }
    bool AddCardPoint3(uint64_t amount) { return AddCurrency(CurrencyType::CARD_POINT_3, amount); }
    bool AddTranscendenceDice(uint64_t amount) { return AddCurrency(CurrencyType::TRANSCENDENCE_DICE, amount); }
    bool SubTranscendenceDice(uint64_t amount, const std::string& where, const std::string& detail) {
        return SubCurrency(CurrencyType::TRANSCENDENCE_DICE, amount, where, detail);
    }

    // Level and stage
    int64_t GetLevel() const { return _playerData ? _playerData->obscuredlevel : 1; }
    void SetLevel(int level) { _playerData->obscuredlevel = level; }
    int64_t GetExp() const { return _playerData->exp; }
    int64_t GetNeedExp() const { return _playerData->GetNeedExp(); }
    bool AddExp(int amount) { return _playerData->AddExp(static_cast<float>(amount)); }  // true for a new level
    uint64_t GetStage() const { return std::max<uint64_t>(1, _playerData->_stageObscured); }
    uint64_t GetBestStage() const { return _playerData->_bestStageObscured; }
    uint64_t GetNowBestStage() const { return _playerData->_nowBestStageObscured; }  // since the last rebirth
    Task<> AddStage(uint64_t addValue);                                              // after a clear
    void SetStage(uint64_t stage);
    DateTime LastStageClearTimeInCurrentSession;

    // Rebirths and rushes of this day, by UTC
    void AddRebirthCount();
    void AddRushCount();
    int GetRebirthCount();
    int GetRushCount();
    int GetMaxCountOfRushAlready() const { return _playerData->MaxRushCount; }

    // Shop, VIP, season pass and mileage
    ShopProduct& GetShopProduct() const { return _playerData->shopProduct; }
    void ShopOpenCheck();  // while the hero advances
    VipInfo& GetVipInfo() const { return _playerData->vipInfo; }
    int GetVipLevel() const { return GetVipInfo()._obscuredVip; }
    int GetVipPoint() const { return GetVipInfo()._obscuredPoint; }
    int GetAccumulatedVipPoint() const { return GetVipInfo()._accumulatedPoint; }
    SeasonPassInfo& GetSeasonPassInfo() const { return _playerData->seasonPassInfo; }
    bool IsSeasonPassOpen() const;  // VIP points count from the same stage on
    void AddEquipmentMilage(int value);
    void SubEquipmentMilage(int value) { AddEquipmentMilage(-value); }
    int GetEquipmentMilage() const { return _playerData->equipmentMilage; }
    void AddPayCount() { ++_playerData->profile.payCount; }
    int GetPayCount() const { return _playerData->profile.payCount; }
    void AddTotalPayment(float usd) { _playerData->profile.totalPayment += usd; }
    float GetTotalPayment() const { return _playerData->profile.totalPayment; }

    // Events, claimed pieces of the map, and the free entries of the side dungeons
    SeasonEvents& GetSeasonEventData() const { return _playerData->seasonEvent; }
    void AddEventMileage(int amount);
    bool UseEventMileage(int amount);  // false: not enough, or no event to use it in
    BiweeklyEventDataSet& GetBiweeklyEventDataSet() const { return _playerData->biweeklyEventDataset; }
    void ClaimBiweeklyEndPost();
    bool IsRewardedWave(int id) const;
    void AddRewardedWave(int id);
    std::shared_ptr<PeriodicItem> GetDungeonToken(std::string_view key) const;

    // What was counted
    void AddMonsterKillCnt(uint64_t n) { Count(_playerData->monsterKillCnt, n); }
    void AddEqGetCnt(uint64_t n) { Count(_playerData->eqGetCnt, n); }
    void AddMidBossKillCnt(uint64_t n) { Count(_playerData->midBossKillCnt, n); }
    void AddReturnCnt(uint64_t n) { Count(_playerData->returnCnt, n); }
    uint64_t GetMonsterKillCnt() const { return _playerData->monsterKillCnt; }
    uint64_t GetEqGetCnt() const { return _playerData->eqGetCnt; }
    uint64_t GetMidBossKillCnt() const { return _playerData->midBossKillCnt; }
    uint64_t GetReturnCnt() const { return _playerData->returnCnt; }
    void AddKillCount(int monsterId) { GetGamePlayData().AddKillCount(monsterId); }
    auto GetKillCount(int monsterId) const { return GetGamePlayData().GetKillCount(monsterId); }
    int GetTotalKillCount() const { return GetGamePlayData().totalKillCount; }
    void ResetKillCount() { GetGamePlayData().ResetKillCount(); }
    int GetReturningCount() const { return GetGamePlayData().returningCount; }
    int GetRepeatableReturningCount() const { return GetGamePlayData().repeatableReturningCount; }
    int GetRepeatableDungeonGoldCount() const { return GetGamePlayData().repeatAbleDungeonGoldClearCount; }
    int GetRepeatableJewelDungeonCount() const { return GetGamePlayData().repeatAbleJewelDungeonClearCount; }
    int GetRepeatableScrollDungeonCount() const { return GetGamePlayData().repeatAbleScrollDungeonClearCount; }

    // First times, and the mission and tasks that the player works on
    bool CheckDialogueHistory(int step) const;  // whether it was shown
    void AddDialogueHistory(int step);
    void RemoveDialogueHistory(int step);
    bool IsFirstAcquisition(int equipmentId) const;
    void AddAcquisitionHistory(int equipmentId);
    bool IsFirstEncounter(const std::string& bossKey) const;
    void AddEncounterHistory(const std::string& bossKey) { GetGamePlayData().encounterHistory.push_back(bossKey); }
    auto GetCurrentMission() const { return GetGamePlayData().currentMission; }
    void SetCurrentMission(std::shared_ptr<GamePlayData::Mission> mission) {
        GetGamePlayData().currentMission = std::move(mission);
    }
    using Tasks = std::vector<std::shared_ptr<PlayerTask>>;
    int DayFromBase() const { return _playerData->dayFromBase; }
    int WeekFromBase() const { return _playerData->weekFromBase; }
    Tasks* GetPlayerTaskGroup(eTaskGroup taskGroup) const;  // null for a group that the save does not hold
    Tasks& GetDailyTaskAll() const { return _playerData->dailyTasks; }
    Tasks& GetWeeklyTaskAll() const { return _playerData->weeklyTasks; }
    Tasks& GetPermenantTaskAll() const { return _playerData->permenantTasks; }
    void SetNewDailyTask(int dayFromBase);
    void SetNewWeeklyTask(int weekFromBase);
    void SetPermanentTask() { _playerData->permenantTasks.clear(); }
    bool IsTaskEmpty() const;

    // Which outfit, mates and cards are in use. A switch neither equips nor saves.
    void SetPreset(int id);
    void SetMatePreset(int id);
    void SetMonsterCardPreset(int id);
    int GetSelectedPresetId() const;
    int GetSelectedMatePresetId() const;
    int GetSelectedMonsterCardPresetId() const;
    int GetCurrentMonsterCardPresetId() const { return GetSelectedMonsterCardPresetId(); }
    std::shared_ptr<Preset> GetCurrentPreset() const;  // these give null where there is none
    std::shared_ptr<MatePreset> GetCurrentMatePreset() const;
    std::shared_ptr<MonsterCardPreset> GetCurrentMonsterCardPreset() const;
    std::shared_ptr<Preset> GetPreset(int presetId) const;
    std::shared_ptr<MatePreset> GetMatePreset(int presetId) const;
    std::shared_ptr<MonsterCardPreset> GetMonsterCardPreset(int presetId) const;

    // Equipment, as the hero wears it
    using Equipment = EquipmentInventory::Item;
    using eEquipType = EquipmentItem::eEquipType;
    EquipmentInventory& GetEquipmentInventory() const { return _playerData->equipmentInventory; }
    Equipment Weapon1() const { return GetEquipmentInventory().GetEquipment(eEquipType::Weapon); }
    Equipment Weapon2() const {
        return GetEquipmentInventory().GetEquipment(eEquipType::Weapon, EquipmentInventory::SecondHand);
    }
    Equipment Helmet() const { return GetEquipmentInventory().GetEquipment(eEquipType::Helmet); }
    Equipment Armor() const { return GetEquipmentInventory().GetEquipment(eEquipType::Armor); }
    Equipment Shoes() const { return GetEquipmentInventory().GetEquipment(eEquipType::Shoes); }
    Equipment Neckless() const { return GetEquipmentInventory().GetEquipment(eEquipType::Neckless); }
    Equipment Rings() const { return GetEquipmentInventory().GetEquipment(eEquipType::Rings); }
    void CheckEquipmentValidation();
    Task<> EquipCurrentPreset();  // what an empty place of it leaves on stays on
    Task<> ProcessUnEquipAll();   // but for one weapon
    bool IsFirstEquip(int equipmentId) const;
    void AddEquippedHistory(int equipmentId);

    // Equipment, as presets hold it. To change a preset that does not exist throws.
    void TryEquipItemToPreset(const EquipmentItem& item, int slot, int presetId);
    void TryUnequipItemToPreset(int slot, int presetId);
    void CopyPresetArmors(int fromPresetId, int toPresetId);  // everything but the weapons
    bool IsEquippedItem(int uid) const { return !GetUIDEquippedPreset(uid).empty(); }
    std::vector<std::shared_ptr<Preset>> GetUIDEquippedPreset(int uid) const;
    bool IsEquippedItemInCurrentSlot(int uid) const;
    bool IsEquippedOnPreset(const EquipmentItem& item, int presetId) const;
    void UnEquipFromAllPreset(int uid);

    // Abilities and weapons. Ids from 17 on are card twins of the abilities 1 to 16.
    AbilityDataSet& GetAbilityDataSet() const { return _playerData->abilityDataSet; }
    auto& GetActiveAbilityList(eWeaponClass weaponClass) const {
        return GetAbilityDataSet().GetActiveAbilityList(weaponClass);
    }
    std::shared_ptr<Ability> GetAbility(int id) const { return GetAbilityDataSet().GetAbility(id > 16 ? id - 16 : id); }
    bool TryLevelupAbility(Ability& ability);  // for proficiency, not for stones
    bool IsRuneEnabled(int id) const;
    auto GetWeaponProficiency(eWeaponClass weaponClass) const {
        return GetAbilityDataSet().GetWeaponProficiency(weaponClass);
    }
    void AddWeaponProficiency(int abilityId);
    Task<> AddWeaponProficiency();     // for the weapon in hand
    eWeaponClass WeaponClass() const;  // of that weapon
    int WeaponIndex() const { return _playerData->weaponIndex; }
    void SetWeaponIndex(int index) { _playerData->weaponIndex = index; }
    void AddWeaponSwapCount() { ++GetGamePlayData().weaponSwapCount; }
    int GetWeaponSwapCount() const { return GetGamePlayData().weaponSwapCount; }
    void ResetSwapCount() { GetGamePlayData().weaponSwapCount = 0; }

    // Growth
    SkinDataSet& GetSkinDataSet() const { return _playerData->skinDataSet; }
    ReinforceDataSet& GetReinforceDataSet() const { return _playerData->reinforceDataSet; }
    bool TryLevelUpReinforceData(const std::string& key, CurrencyType currencyType);
    bool TryRebirthLevelUpReinforceData(const std::string& key, CurrencyType currencyType);
    EliteDataSet& GetEliteDataSet() const { return _playerData->eliteDataSet; }
    RelicsDataSet& GetRelicsDataSet() const { return _playerData->relicsDataSet; }
    TitleDataSet& GetTitleDataSet() const { return _playerData->titleDataSet; }
    SmithyDataSet& GetSmithyDataSet() const { return _playerData->smithyDataSet; }

    // Side dungeons
    EnhanceDungeonDataSet& GetEnhanceDungeonDataSet() const { return _playerData->enhanceDungeonDataSet; }
    int GetEnhanceStage() const { return _playerData->enhanceStage; }
    void SetEnhanceStage(int stage) { _playerData->enhanceStage = stage; }
    DungeonMasterDataSet& GetDungeonMasterDataSet() const { return _playerData->masterDungeonDataSet; }
    void SetDiff(SideDungeon dungeon, int value) { GetGamePlayData().GetDungeonInfo(dungeon).diff = value; }
    int GetClearDiff(SideDungeon dungeon) const { return GetGamePlayData().GetDungeonInfo(dungeon).clearDiff; }
    void SetClearDiff(SideDungeon dungeon, int value) { GetGamePlayData().SetClearDiff(dungeon, value); }
    bool IsNewDiff(SideDungeon dungeon) const { return GetGamePlayData().GetDungeonInfo(dungeon).isNew; }
    int GetRepeatableEquipmentDungeonCount() const { return GetGamePlayData().repeatAbleEquipmentDungeonClearCount; }

    // Mates. A preset holds each kind once.
    MateDataSet& GetMateDataSet() const { return _playerData->mateDataSet; }
    auto& GetAllMates() const { return GetMateDataSet().mateList; }
    void AddMate(const std::shared_ptr<Mate>& newMate);
    void RemoveMate(const std::shared_ptr<Mate>& mate);
    std::vector<std::shared_ptr<Mate>> GetMateListById(int mateId) const;
    bool IsMateAcquired(int mateId) const;  // ever
    void AddMateElementAccHistory(int element);
    std::vector<std::shared_ptr<Mate>> GetEquippedMateDatas(int presetId) const;
    auto GetCurrentEquippedMateDatas() const { return GetEquippedMateDatas(GetSelectedMatePresetId()); }
    bool TryEquipMate(const Mate& mate, int slot, int presetId);
    bool TryUnEquipMate(const Mate& mate, int presetId);
    // The slot for a mate of this kind: that of the other of its kind, which leaves it, or a free one. -1: none.
    int GetEquipableMateSlotIndex(int presetId, int mateId);
    bool IsMateEquipSlotLocked(int slot) const { return GetMateDataSet().IsSlotLocked(slot); }
    bool IsEquippedMate(const Mate& mate) const;  // in a preset of the player's own
    void AddMateMilage(int value);
    void SubMateMilage(int value) { AddMateMilage(-value); }
    int GetMateMilage() const { return _playerData->mateMilage; }
    void MateOpenCheck();

    // Mate boxes and the slots in which they are purified. `where` names the change in reports.
    auto& GetAllMateBoxes() const { return GetMateDataSet().mateBoxList; }
    std::shared_ptr<MateBoxItem> AddMateBox(int id, const std::string& where);
    void RemoveMateBox(const std::shared_ptr<MateBoxItem>& item, const std::string& where);
    auto GetPurifyingSlot(int slot) const { return GetMateDataSet().GetPurifyingSlot(slot); }
    int GetMatePurificationSlotCapacity() const { return GetMateDataSet().slotCapacity; }
    std::vector<int> GetAvailablePurificationSlotIndexes() const;
    int GetAvailablePurificationSlotIndex() const;  // -1: all are taken
    bool TryAddSlotCapacity();                      // the second slot

    // Expeditions
    MateTaskDataSet& GetMateTaskDataSet() const { return _playerData->mateTaskDataSet; }
    auto& GetMateTasks() const { return GetMateTaskDataSet().mateTasks; }
    int GetMateTaskCount() const { return static_cast<int>(GetMateTasks().size()); }
    int GetMateTaskLevel() const { return GetMateTaskDataSet().Level(); }
    void UpdateMateTask() { GetMateTaskDataSet().UpdateData(); }
    void CompleteMateTask(const std::shared_ptr<MateTask>& mateTask) { GetMateTaskDataSet().Complete(mateTask); }
    bool IsMateTaskResetTimeOver() const { return GetMateTaskDataSet().TimeToReset().count() < 0; }
    std::string GetTimeRemainedForMateTaskReset() const;  // "05:59:01"

    // Monster cards. A preset holds each monster once.
    MonsterCardDataSet& GetMonsterCardDataSet() const { return _playerData->monsterCardDataSet; }
    auto& GetMonsterCards() const { return GetMonsterCardDataSet().monsterCardList; }
    auto& GetMonsterCardSlots() const { return GetMonsterCardDataSet().monsterCardSlots; }
    void AddMonsterCard(const std::shared_ptr<MonsterCard>& monsterCard);
    Task<> RemoveMonsterCard(std::shared_ptr<MonsterCard> monsterCard);
    std::vector<std::shared_ptr<MonsterCard>> GetEquippedMonsterCardDatas(int presetId) const;
    auto GetCurrentEquippedMonsterCardDatas() const {
        return GetEquippedMonsterCardDatas(GetCurrentMonsterCardPresetId());
    }
    bool IsEquippedMonsterCard(const MonsterCard& card, int presetId) const;
    Task<bool> TryEquipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int slot, int presetId);
    Task<bool> TryUnequipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int presetId);
    void AddMonsterCardMileage(int value);
    void SubMonsterCardMileage(int value) { AddMonsterCardMileage(-value); }
    int GetMonsterCardMileage() const { return _playerData->monsterCardMileage; }
    void AddMonsterCardMileageLevel();  // a reward of it was claimed
    int GetMonsterCardMileageLevel() const { return _playerData->monsterCardMileageLevel; }
    void MonsterCardOpenCheck();

private:
    void OnPause(bool paused) override;
    void LoadServerCopy();
    void ChooseBetweenCopies(std::shared_ptr<PlayerData> local, bool isLocalWhole);
    std::string WriteLocally();
    static void Count(uint64_t& counter, uint64_t n) { counter = Plus(counter, n); }
    Routine AutoSave();
    Routine RequestSave();
    Routine CheckGrowUpPackage();
    Routine AddPlayTimeRoutine();
    void TellCurrency(CurrencyType type);
    Routine CreditSpentGems(int amount);

    std::shared_ptr<PlayerData> _playerData, _serverPlayerData;
    double _serverSaveTimestamp = 0;
    std::string _serverText;          // as it came
    bool _isServerCopyWhole = true;   // every member of it could be read
    bool _replacesLocalCopy = false;  // the server's was chosen, and is not written on this device yet
    int pending = 0;                  // sixtieths of a second until a merged save is written

    FIELDS()
};
}
