// The one way to the player's save for everybody else: where it is kept, and what may be done with it.
// What takes more than a line stands with its subject: money in player_money.cpp, mates in mates/player_mates.cpp.
#pragma once
#include "core/mono_singleton.h"
#include "engine/base/numbers.h"
#include "player_data.h"
#include "player_events.h"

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
    // Takes what the server keeps. False when it cannot be read: then it lies aside on this device, and the server's
    // must not be written over before the player has agreed.
    bool TakeServerSave(const std::string& save, const std::string& metadata);
    void SetServerPlayerData(std::shared_ptr<PlayerData> data) { _serverPlayerData = std::move(data); }
    void SetServerSaveTimestamp(double timestamp);
    void SetLastServerTimestamp(double timestamp);
    double GetLastServerTimestamp() const;  // -1: never
    bool ServerDataExist() const { return _serverPlayerData && _serverPlayerData->isValid; }
    bool LocalDataExist() const;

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
    void SetAccount(const AccountRecord& account, bool isFirst);
    void SetNickname(std::string nickname) { NickName = std::move(nickname); }

    void Save();                  // now
    void SaveBeforeLeaving();     // now, if there is a game to save and it may be written
    void AppendSave();            // soon: many requests become one write
    bool saveCalled = false;      // something has changed: the next automatic save writes it
    std::string SaveForUpload();  // the text that the server gets is also what lies on this device
    std::string GetPlayerDataString() const { return ToJson(*_playerData); }

    // Money. `where` and the like name the change in reports. What cannot be paid changes nothing and gives false.
    bool AddCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where = "");
    bool SubCurrency(CurrencyType currencyType, uint64_t amount, const std::string& where = "",
                     const std::string& detail = "", const std::string& category = "");
    bool SetCurrency(CurrencyType currencyType, uint64_t amount);
    template <class Callback> void UseCurrencyWithoutSave(CurrencyType currencyType, uint64_t amount, Callback callback,
                                                          const std::string& where = "", const std::string& detail = "",
                                                          const std::string& category = "") {
        callback(SubCurrency(currencyType, amount, where, detail, category));
    }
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
    bool SubCardPoint1(uint64_t amount, const std::string& where, const std::string& detail) {
        return SubCurrency(CurrencyType::CARD_POINT_1, amount, where, detail);
    }
    bool SubCardPoint2(uint64_t amount, const std::string& where, const std::string& detail) {
        return SubCurrency(CurrencyType::CARD_POINT_2, amount, where, detail);
    }
    bool SubCardPoint3(uint64_t amount, const std::string& where, const std::string& detail) {
        return SubCurrency(CurrencyType::CARD_POINT_3, amount, where, detail);
    }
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

    // Equipment
    EquipmentInventory& GetEquipmentInventory() const { return _playerData->equipmentInventory; }
    void CheckEquipmentValidation();
    Task<> EquipCurrentPreset();  // what an empty place of it leaves on stays on

    // What the save asks of the screens. Start-up fills it in.
    std::function<bool()> isRewardShown = [] { return false; };
    std::function<bool()> isIdleScreenShown = [] { return false; };

private:
    void OnPause(bool paused) override;
    bool MayWrite() const;
    static void Count(uint64_t& counter, uint64_t n) { counter = Plus(counter, n); }
    Routine AutoSave();
    Routine RequestSave();
    Routine CheckGrowUpPackage();
    Routine AddPlayTimeRoutine();
    void TellCurrency(CurrencyType type);
    Routine CreditSpentGems(int amount);

    std::shared_ptr<PlayerData> _playerData, _serverPlayerData;
    double _serverSaveTimestamp = 0;
    int pending = 0;  // sixtieths of a second until a merged save is written

    FIELDS()
};
}
