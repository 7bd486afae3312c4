// The one way to the player's save for everybody else: where it is kept, and what may be done with it.
// What takes one line stands in player_parts.cpp, the rest with its subject: money in player_money.cpp, equipment in
// equipment/player_equipment.cpp.
#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/mono_singleton.h"
#include "core/weapon_class.h"
#include "data/save/dungeons/side_dungeon.h"
#include "player_events.h"

namespace Orvane {

struct AccountRecord;

// The parts of the save. Whoever looks into one includes it, so that a new field is built by few files.
struct Ability;
struct AbilityDataSet;
struct BiweeklyEventDataSet;
struct Currency;
struct DungeonMasterDataSet;
struct EliteDataSet;
struct EnhanceDungeonDataSet;
struct EquipmentInventory;
struct GamePlayData;
struct KillCount;
struct Mate;
struct MateBoxItem;
struct MateDataSet;
struct MatePreset;
struct MateTask;
struct MateTaskDataSet;
struct Mission;
struct MonsterCard;
struct MonsterCardDataSet;
struct MonsterCardPreset;
struct MonsterCardSlot;
struct PeriodicItem;
struct PlayerData;
struct PlayerOption;
struct PlayerTask;
struct Preset;
struct ReinforceDataSet;
struct RelicsDataSet;
struct SeasonEvents;
struct SeasonPassInfo;
struct ShopProduct;
struct SkinDataSet;
struct SmithyDataSet;
struct TitleDataSet;
struct VipInfo;
struct WeaponProficiency;
enum class eTaskGroup;

class PlayerDataController : public MonoSingleton<PlayerDataController>, public PlayerEvents {
public:
    bool HasPlayerData() const { return _playerData != nullptr; }  // made or loaded
    PlayerData& GetPlayerData() const;
    GamePlayData& GetGamePlayData() const;
    PlayerOption& Option() const;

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
    bool ServerDataExist() const;
    bool LocalDataExist() const;

    bool MayWrite() const;    // there is a game to save, and saving is not switched off
    void Save();              // now
    void SaveIfAllowed();     // now, if there is a game to save and it may be written
    void AppendSave();        // soon: many requests become one write
    bool saveCalled = false;  // something has changed: the next automatic save writes it
    int saves = 0;            // written on this device since the start, and the time that it took
    double saveMicroseconds = 0;
    std::string SaveForUpload();  // writes it on this device too; empty while it may not be written
    std::string GetPlayerDataString() const;

    // A save is made or loaded, then prepared for play.
    void CreateNewPlayerData();
    Task<> Initialize();
    bool ProcessRewardSync();  // pays once for an account whose save has come over; false: not now
    void SetToSyncCompleted();
    bool SyncCompleted() const;
    bool SyncRewarded() const;
    void StartPlayTime();  // counts the seconds that are played

    // Who plays
    std::string UID, NickName;
    bool IsFirst = false;  // the account was made by this sign-in
    DateTime SignUpDate;
    std::string stepsToCome;  // of the tutorial, by number: asked for and not yet heard to their end. Beside the save
    std::string tempMail;     // address of a sign-in; the game's start copies it into the save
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
    Currency& GetCurrency() const;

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
    int64_t GetLevel() const;
    void SetLevel(int level);
    int64_t GetExp() const;
    int64_t GetNeedExp() const;
    bool AddExp(int amount);  // true for a new level
    bool IsHighestLevel() const;
    uint64_t GetStage() const;
    uint64_t GetBestStage() const;
    uint64_t GetNowBestStage() const;    // since the last rebirth
    Task<> AddStage(uint64_t addValue);  // after a clear
    void SetStage(uint64_t stage);
    DateTime LastStageClearTimeInCurrentSession;

    // Rebirths and rushes of this day, by UTC
    void AddRebirthCount();
    void AddRushCount();
    int GetRebirthCount();
    int GetRushCount();
    int GetMaxCountOfRushAlready() const;

    // Shop, VIP, season pass and mileage
    ShopProduct& GetShopProduct() const;
    void ShopOpenCheck();  // while the hero advances
    VipInfo& GetVipInfo() const;
    int GetVipLevel() const;
    int GetVipPoint() const;
    int GetAccumulatedVipPoint() const;
    SeasonPassInfo& GetSeasonPassInfo() const;
    bool IsSeasonPassOpen() const;  // VIP points count from the same stage on
    void AddEquipmentMilage(int value);
    void SubEquipmentMilage(int value) { AddEquipmentMilage(-value); }
    int GetEquipmentMilage() const;
    void AddPayCount();
    int GetPayCount() const;
    void AddTotalPayment(float usd);
    float GetTotalPayment() const;

    // Events, claimed pieces of the map, and the free entries of the side dungeons
    SeasonEvents& GetSeasonEventData() const;
    void AddEventMileage(int amount);
    bool UseEventMileage(int amount);  // false: not enough, or no event to use it in
    BiweeklyEventDataSet& GetBiweeklyEventDataSet() const;
    void ClaimBiweeklyEndPost();
    bool IsRewardedWave(int id) const;
    void AddRewardedWave(int id);
    std::shared_ptr<PeriodicItem> GetDungeonToken(std::string_view key) const;

    // What was counted
    void AddMonsterKillCnt(uint64_t n);
    void AddEqGetCnt(uint64_t n);
    void AddMidBossKillCnt(uint64_t n);
    void AddReturnCnt(uint64_t n);
    uint64_t GetMonsterKillCnt() const;
    uint64_t GetEqGetCnt() const;
    uint64_t GetMidBossKillCnt() const;
    uint64_t GetReturnCnt() const;
    void AddKillCount(int monsterId);
    std::shared_ptr<KillCount> GetKillCount(int monsterId) const;
    int GetTotalKillCount() const;
    void ResetKillCount();
    int GetReturningCount() const;
    int GetRepeatableDungeonGoldCount() const;
    int GetRepeatableJewelDungeonCount() const;
    int GetRepeatableScrollDungeonCount() const;

    // First times, and the mission and tasks that the player works on
    bool CheckDialogueHistory(int step) const;  // whether it was shown
    void AddDialogueHistory(int step);
    void RemoveDialogueHistory(int step);
    bool IsFirstAcquisition(int equipmentId) const;
    void AddAcquisitionHistory(int equipmentId);
    bool IsFirstEncounter(const std::string& bossKey) const;
    void AddEncounterHistory(const std::string& bossKey);
    std::shared_ptr<Mission> GetCurrentMission() const;
    void SetCurrentMission(std::shared_ptr<Mission> mission);
    using Tasks = std::vector<std::shared_ptr<PlayerTask>>;
    int DayFromBase() const;
    int WeekFromBase() const;
    Tasks* GetPlayerTaskGroup(eTaskGroup taskGroup) const;  // null for a group that the save does not hold
    Tasks& GetDailyTaskAll() const;
    Tasks& GetWeeklyTaskAll() const;
    Tasks& GetPermenantTaskAll() const;
    void SetNewDailyTask(int dayFromBase);
    void SetNewWeeklyTask(int weekFromBase);
    void SetPermanentTask();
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
    using Equipment = std::shared_ptr<EquipmentItem>;
    EquipmentInventory& GetEquipmentInventory() const;
    Equipment Weapon1() const;
    Equipment Weapon2() const;
    Equipment Helmet() const;
    Equipment Armor() const;
    Equipment Shoes() const;
    Equipment Neckless() const;
    Equipment Rings() const;
    void CheckEquipmentValidation();
    Task<> EquipCurrentPreset();  // what an empty place of it leaves on stays on
    Task<> ProcessUnEquipAll();   // but for one weapon
    bool IsFirstEquip(int equipmentId) const;
    void AddEquippedHistory(int equipmentId);

    // Equipment, as presets hold it. To change a preset that does not exist throws.
    void TryEquipItemToPreset(const EquipmentItem& item, int slot, int presetId);
    void TryUnequipItemToPreset(int slot, int presetId);
    void CopyPresetArmors(int fromPresetId, int toPresetId);  // everything but the weapons
    void ReturnLentArmors();  // which the presets of the masters' trials hold only during a trial
    bool IsEquippedItem(int uid) const { return !GetUIDEquippedPreset(uid).empty(); }
    std::vector<std::shared_ptr<Preset>> GetUIDEquippedPreset(int uid) const;
    bool IsEquippedItemInCurrentSlot(int uid) const;
    bool IsEquippedOnPreset(const EquipmentItem& item, int presetId) const;
    void UnEquipFromAllPreset(int uid);

    // Abilities and weapons. Ids from 17 on are card twins of the abilities 1 to 16.
    AbilityDataSet& GetAbilityDataSet() const;
    const std::vector<std::shared_ptr<Ability>>& GetActiveAbilityList(eWeaponClass weaponClass) const;
    std::shared_ptr<Ability> GetAbility(int id) const;
    bool TryLevelupAbility(Ability& ability);  // for proficiency, not for stones
    bool IsRuneEnabled(int id) const;
    std::shared_ptr<WeaponProficiency> GetWeaponProficiency(eWeaponClass weaponClass) const;
    void AddWeaponProficiency(int abilityId);
    Task<> AddWeaponProficiency();     // for the weapon in hand
    eWeaponClass WeaponClass() const;  // of that weapon
    int WeaponIndex() const;
    void SetWeaponIndex(int index);
    void AddWeaponSwapCount();
    int GetWeaponSwapCount() const;
    void ResetSwapCount();

    // Growth
    SkinDataSet& GetSkinDataSet() const;
    ReinforceDataSet& GetReinforceDataSet() const;
    bool TryLevelUpReinforceData(const std::string& key, CurrencyType currencyType);
    bool TryRebirthLevelUpReinforceData(const std::string& key, CurrencyType currencyType);
    EliteDataSet& GetEliteDataSet() const;
    RelicsDataSet& GetRelicsDataSet() const;
    TitleDataSet& GetTitleDataSet() const;
    SmithyDataSet& GetSmithyDataSet() const;

    // Side dungeons
    EnhanceDungeonDataSet& GetEnhanceDungeonDataSet() const;
    int GetEnhanceStage() const;
    void SetEnhanceStage(int stage);
    DungeonMasterDataSet& GetDungeonMasterDataSet() const;
    void SetDiff(SideDungeon dungeon, int value);
    int GetClearDiff(SideDungeon dungeon) const;
    void SetClearDiff(SideDungeon dungeon, int value);
    bool IsNewDiff(SideDungeon dungeon) const;
    int GetRepeatableEquipmentDungeonCount() const;

    // Mates. A preset holds each kind once.
    MateDataSet& GetMateDataSet() const;
    std::vector<std::shared_ptr<Mate>>& GetAllMates() const;
    void AddMate(const std::shared_ptr<Mate>& newMate);
    void RemoveMate(const std::shared_ptr<Mate>& mate);
    void MergeInto(const Mate& target, const std::shared_ptr<Mate>& mate);  // removes it; the target takes its places
    std::vector<std::shared_ptr<Mate>> GetMateListById(int mateId) const;
    bool IsMateAcquired(int mateId) const;  // ever
    void AddMateElementAccHistory(int element);
    std::vector<std::shared_ptr<Mate>> GetEquippedMateDatas(int presetId) const;
    auto GetCurrentEquippedMateDatas() const { return GetEquippedMateDatas(GetSelectedMatePresetId()); }
    bool TryEquipMate(const Mate& mate, int slot, int presetId);
    bool TryUnEquipMate(const Mate& mate, int presetId);
    // The slot for a mate of this kind: that of the other of its kind, which leaves it, or a free one. -1: none.
    int GetEquipableMateSlotIndex(int presetId, int mateId);
    bool IsMateEquipSlotLocked(int slot) const;
    bool IsEquippedMate(const Mate& mate) const;  // in a preset of the player's own
    bool IsWorn(const Mate& mate) const;          // in any, be it for the masters' trials
    void AddMateMilage(int value);
    void SubMateMilage(int value) { AddMateMilage(-value); }
    int GetMateMilage() const;
    void MateOpenCheck();

    // Mate boxes and the slots in which they are purified. `where` names the change in reports.
    std::vector<std::shared_ptr<MateBoxItem>>& GetAllMateBoxes() const;
    std::shared_ptr<MateBoxItem> AddMateBox(int id, const std::string& where);
    void RemoveMateBox(const std::shared_ptr<MateBoxItem>& item, const std::string& where);
    std::shared_ptr<MateBoxItem> GetPurifyingSlot(int slot) const;
    int GetMatePurificationSlotCapacity() const;
    std::vector<int> GetAvailablePurificationSlotIndexes() const;
    int GetAvailablePurificationSlotIndex() const;  // -1: all are taken
    bool TryAddSlotCapacity();                      // the second slot

    // Expeditions
    MateTaskDataSet& GetMateTaskDataSet() const;
    std::vector<std::shared_ptr<MateTask>>& GetMateTasks() const;
    int GetMateTaskCount() const { return static_cast<int>(GetMateTasks().size()); }
    int GetMateTaskLevel() const;
    void UpdateMateTask();
    void CompleteMateTask(const std::shared_ptr<MateTask>& mateTask);
    bool IsMateTaskResetTimeOver() const;
    std::string GetTimeRemainedForMateTaskReset() const;  // "05:59:01"

    // Monster cards. A preset holds each monster once.
    MonsterCardDataSet& GetMonsterCardDataSet() const;
    std::vector<std::shared_ptr<MonsterCard>>& GetMonsterCards() const;
    std::array<MonsterCardSlot, 8>& GetMonsterCardSlots() const;
    void AddMonsterCard(const std::shared_ptr<MonsterCard>& monsterCard);
    Task<> RemoveMonsterCard(std::shared_ptr<MonsterCard> monsterCard);
    void MergeInto(const MonsterCard& target, const std::shared_ptr<MonsterCard>& card);  // likewise
    std::vector<std::shared_ptr<MonsterCard>> GetEquippedMonsterCardDatas(int presetId) const;
    auto GetCurrentEquippedMonsterCardDatas() const {
        return GetEquippedMonsterCardDatas(GetCurrentMonsterCardPresetId());
    }
    bool IsEquippedMonsterCard(const MonsterCard& card, int presetId) const;
    bool IsWorn(const MonsterCard& card) const;  // in any preset
    Task<bool> TryEquipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int slot, int presetId);
    Task<bool> TryUnequipMonsterCard(std::shared_ptr<MonsterCard> monsterCard, int presetId);
    void AddMonsterCardMileage(int value);
    void SubMonsterCardMileage(int value) { AddMonsterCardMileage(-value); }
    int GetMonsterCardMileage() const;
    void AddMonsterCardMileageLevel();  // a reward of it was claimed
    int GetMonsterCardMileageLevel() const;
    void MonsterCardOpenCheck();

private:
    void OnPause(bool paused) override;
    void LoadServerCopy();
    void ChooseBetweenCopies(std::shared_ptr<PlayerData> local, bool isLocalWhole);
    std::string WriteLocally();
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
