// The play record: counters, first times, the running mission, dungeons, packages that run, and what was gained and
// spent in all. Times are "yyyy/MM/dd HH:mm:ss" of the server's clock.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/save/dungeons/side_dungeon.h"
#include "engine/base/json.h"
#include "engine/time/event.h"

namespace Orvane {

struct PlayLog {
    NullableText key, time;

    FIELDS(key, time)
};

// What the grow-up package does while it runs.
struct GrowUpEffect {
    float gold = 1, exp = 1;  // gains are multiplied by
    float stageGoldPer = 0;
};

// The mission of the main line. Whoever knows what it asks for tells it how to see how far the player has come.
struct Mission : std::enable_shared_from_this<Mission> {
    int step = 0;              // number of the mission
    bool isValid = false;      // runs, and is not rewarded yet
    bool IsCompleted = false;  // and stays so, whatever becomes of what it has counted

    std::function<int64_t()> GetCurrentValue;
    int64_t targetValue = 0;
    std::string missionDesc;
    std::vector<std::pair<std::string, bool>> SubObjectStrings;
    bool hideProgressText = false;

    void StartListen(std::function<int64_t()> getCurrentValue, int64_t target);
    void OnUpdateCurrentValue();
    void ProcessReward();
    float Progress() const;

    FIELDS(step, isValid, IsCompleted)
};

struct KillCount {
    int id = 0;  // of the monster
    int value = 0;
    Event<> OnUpdateKillCount;

    FIELDS(id, value)
};

struct GamePlayData {
    using Mission = Orvane::Mission;
    using KillCount = Orvane::KillCount;
    struct SpecialPackageHistory {  // an offer that was shown
        NullableText _id;           // of the product in the store
        NullableText invokedDateTimeStr;
        int elapsedTime = 0;      // by which the offers' buttons are sorted
        bool interacted = false;  // its reward was claimed
        int showCount = 0;        // how often it came back
        int Available = 0;        // seconds that it stays open

        DateTime InvokedDateTime() const;
        bool IsExpired() const;

        FIELDS(_id, invokedDateTimeStr, elapsedTime, interacted, showCount)
    };
    struct DungeonInfo {
        SideDungeon index{};
        int diff = 0;             // the difficulty that is chosen
        int clearDiff = 0;        // the highest that was cleared
        int lastEnteredDiff = 0;  // the highest that was entered
        bool isNew = false;       // a higher one has opened

        FIELDS(index, diff, clearDiff, lastEnteredDiff)
    };

    // Kills
    std::shared_ptr<KillCount> GetKillCount(int id) const;  // none: never killed
    void AddKillCount(int id);
    void ResetKillCount();
    Event<> OnUpdateTotalKillCount;

    // Difficulties of the side dungeons
    DungeonInfo& GetDungeonInfo(SideDungeon dungeon);
    void SetClearDiff(SideDungeon dungeon, int val);

    bool UpdateMaxReachedStage(int stageLevel);  // whether it is a new record
    void Log(std::string_view key);              // at most eleven
    bool CheckLog(std::string_view key) const;
    void AddEquipmentCollection(const std::string& collectionKey);

    // Packages
    DateTime GrowUpPackageExpireDate() const;  // the past while none runs
    bool GrowUpPackageEnabled() const;
    DateTime LastGrowUpPackageEnd() const;  // also of one that runs no more
    static GrowUpEffect EffectOfGrowUpPackage();
    void SetGrowUpPackageTime(DateTime end);
    void AddGrowUpPackageTime(int seconds);  // while it runs
    void CheckGrowUpPackageTime();           // gold and experience grow faster while it runs
    bool CardDailyPackageInUse(int pack) const;
    void SetCardDailyPackStart(int pack, DateTime start, DateTime end);
    void UpdateCardDailyPack();  // mails what is due
    int GetRemainedDays(int pack) const;
    void AddSpecialPackageHistory(std::shared_ptr<SpecialPackageHistory> item);
    std::shared_ptr<SpecialPackageHistory> GetSpecialPackageHistory(std::string_view productId) const;

    std::shared_ptr<Mission> currentMission;
    std::vector<std::shared_ptr<KillCount>> killCountList;
    std::vector<std::shared_ptr<SpecialPackageHistory>> specialPackageHistories;

    // Each of these happened at least once.
    std::vector<int> dialogueHistory;     // steps of the tutorial
    std::vector<int> equippedHistory;     // equipment
    std::vector<int> acquisitionHistory;  // equipment
    std::vector<std::string> equipmentCollections;
    std::vector<int> mateAcquisitionHistory, mateElementAccHistory;
    std::vector<std::string> encounterHistory;  // bosses

    int wavefailCount = 0;
    int middleBossKillCount = 0;
    int totalKillCount = 0;
    bool tutorialFinished = false;
    int maxReachedStage = 0;
    int returningCount = 0, repeatableReturningCount = 0;
    int weaponSwapCount = 0;
    int playtime = 0;  // seconds
    int rushCount = 0;
    int repeatAbleDungeonGoldClearCount = 0, repeatAbleJewelDungeonClearCount = 0;
    int repeatAbleEquipmentDungeonClearCount = 0, repeatAbleScrollDungeonClearCount = 0;
    int scrollDungeonClearCount = 0;
    int equipmentMileageRewardedCount = 0, equipmentMileageRewardedCountNew = 0;
    int mateMileageRewardedCount = 0, mateMileageRewardedCountNew = 0;
    int monsterCardMileageLevel = 0, monsterCardMileageCount = 0;  // nothing reads them
    bool waveRewardedCheckFinished = false;
    int mateOpenCnt = 0;
    bool firstMonsterCardRewarded = false, firstMonsterCardPointRewarded = false;

    int stepUpPackageLevel = 0;         // steps bought
    std::array<int, 6> stepSelected{};  // the reward page of each step
    NullableText growUpPackageStr;      // its end; empty while none runs
    // The three card packs that pay every day.
    std::array<NullableText, 3> cardDailyPackDatePurchasedTimeStrings;
    std::array<NullableText, 3> cardDailyPackDateLastReceivedTimeStrings;
    std::array<NullableText, 3> cardDailyPackDateExpireTimeStrings;

    uint64_t accumulativeGem = 0, accumulativeUsedGem = 0;
    uint64_t accumulativeCardPoint1 = 0, accumulativeCardPoint2 = 0, accumulativeCardPoint3 = 0;
    uint64_t accumulativeUsedCardPoint1 = 0, accumulativeUsedCardPoint2 = 0, accumulativeUsedCardPoint3 = 0;
    uint64_t accumulativeTranscendenceDice = 0, accumulativeUsedTranscendenceDice = 0;

    // The player's own outfits, worn again after the master dungeon.
    int lastEquippedEquipmentPresetId = 0, lastEquippedMatePresetId = 0, lastEquippedMonsterCardPresetId = 0;
    std::vector<int> rewardedWaveIds;  // pieces of the world map whose reward was claimed
    std::vector<PlayLog> playLogs;
    std::vector<DungeonInfo> dungeonInfos;

    FIELDS(currentMission, killCountList, specialPackageHistories, dialogueHistory, equippedHistory, acquisitionHistory,
           equipmentCollections, mateAcquisitionHistory, mateElementAccHistory, encounterHistory, wavefailCount,
           middleBossKillCount, totalKillCount, tutorialFinished, maxReachedStage, returningCount,
           repeatableReturningCount, weaponSwapCount, playtime, rushCount, repeatAbleDungeonGoldClearCount,
           repeatAbleJewelDungeonClearCount, repeatAbleEquipmentDungeonClearCount, repeatAbleScrollDungeonClearCount,
           scrollDungeonClearCount, equipmentMileageRewardedCount, equipmentMileageRewardedCountNew,
           mateMileageRewardedCount, mateMileageRewardedCountNew, monsterCardMileageLevel, monsterCardMileageCount,
           waveRewardedCheckFinished, mateOpenCnt, firstMonsterCardRewarded, firstMonsterCardPointRewarded,
           stepUpPackageLevel, stepSelected, growUpPackageStr, cardDailyPackDatePurchasedTimeStrings,
           cardDailyPackDateLastReceivedTimeStrings, cardDailyPackDateExpireTimeStrings, accumulativeGem,
           accumulativeUsedGem, accumulativeCardPoint1, accumulativeCardPoint2, accumulativeCardPoint3,
           accumulativeUsedCardPoint1, accumulativeUsedCardPoint2, accumulativeUsedCardPoint3,
           accumulativeTranscendenceDice, accumulativeUsedTranscendenceDice, lastEquippedEquipmentPresetId,
           lastEquippedMatePresetId, lastEquippedMonsterCardPresetId, rewardedWaveIds, playLogs, dungeonInfos)
};
}
