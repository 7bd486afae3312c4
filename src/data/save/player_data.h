// The save: everything that a player has reached, as one document. A member has the name of its key; what is not in
// FIELDS belongs to the running game only. It is made once a game, and whoever needs a part of it asks the
// PlayerDataController.
#pragma once
#include <set>

#include "backend/post_data.h"
#include "currency.h"
#include "data/save/abilities/ability_data_set.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/dungeons/dungeon_records.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/preset.h"
#include "data/save/equipment/smithy_data_set.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/season_events.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/mates/mate_task.h"
#include "data/save/missions/player_task.h"
#include "data/save/rewards/daily_reward.h"
#include "data/save/shop/clover.h"
#include "data/save/shop/season_pass_info.h"
#include "data/save/shop/shop_product.h"
#include "data/save/shop/vip_info.h"
#include "ended_periods.h"
#include "game_play_data.h"
#include "periodic_item.h"
#include "player_option.h"

namespace Orvane {

struct TableReward;

// How often something was done on one day.
struct RebirthRushInfo {
    NullableText DateTime;  // "yy-MM-dd", UTC
    int Count = 0;

    FIELDS(DateTime, Count)
};

struct PlayerData {
    using Option = PlayerOption;
    // What was paid for in the store.
    struct Payment {
        NullableText id, pid;  // the order's, which no other has, and the product's

        bool operator==(const Payment&) const = default;
        FIELDS(id, pid)
    };
    struct Profile {
        void AddSessionCount() { ++sessionCount; }
        void RefreshDayCount();  // on every stage that is entered

        NullableText nickname;
        float totalPayment = 0;  // US dollars
        int payCount = 0;
        int dayCountCheck = 0;
        int dayCount = 0;       // on which the game was played
        int royalDayCount = 0;  // in a row
        int sessionCount = 0;
        NullableText lastDay;  // the last one counted
        std::vector<Payment> payments;

        FIELDS(nickname, totalPayment, payCount, dayCountCheck, dayCount, royalDayCount, sessionCount, lastDay,
               payments)
    };

    void CreatePlayerData();  // what a new player begins with
    void Init();              // after it was made or read: mends what older saves lack

    // New lists of presets, the first of each in use.
    void InitPreset();
    void InitMatePreset();
    void InitMonsterCardPreset();
    void AddPresetGroup(int groupId);  // a further preset of each kind

    int64_t GetNeedExp() const;        // for the next level
    int ExpWorth(float amount) const;  // to the hero: more with the package
    bool AddExp(float amount);         // true for a new level: one at a time, what is left over waits
    bool IsHighestLevel() const;
    float ExpFigure = 1, GoldFigure = 1;  // what gains are multiplied by

    DateTime GetReturnTime() const;
    void SetReturnTime(int seconds);

    void AddLocalPost(const std::string& itemType, int count, const std::string& message);
    void MailRewards(const std::vector<TableReward>& rewards, const std::string& message);  // alike ones in one
    void AddDailyCardPointReward(int pack);

    void AddDeepLinkRewarded(const std::string& id) { deepLinkRwdList.push_back(id); }
    bool DeepLinkRewarded(const std::string& id) const;
    void AddNoteClaimed(int noteId);
    bool IsNoteClaimed(int noteId) const;

    // The red dots of what is new: only they tell whether the player has looked at it.
    void KeepDots();  // for the next start
    void LightDots() const;
    bool isInShop = false;  // whose dots count as seen then, though they go out only when he leaves it

    bool isValid = false;  // prepared for play
    bool syncCompleted = false, syncRewarded = false;
    GamePlayData gamePlayData;
    ShopProduct shopProduct;
    Clover clover;
    DailyReward dailyReward;
    Profile profile;
    Currency currency;
    EquipmentInventory equipmentInventory;
    RelicsDataSet relicsDataSet;
    EnhanceDungeonDataSet enhanceDungeonDataSet;
    AbilityDataSet abilityDataSet;
    EliteDataSet eliteDataSet;
    ReinforceDataSet reinforceDataSet;
    SkinDataSet skinDataSet;
    MateDataSet mateDataSet;
    MonsterCardDataSet monsterCardDataSet;
    TitleDataSet titleDataSet;
    DungeonMasterDataSet masterDungeonDataSet;
    SmithyDataSet smithyDataSet;
    SeasonPassInfo seasonPassInfo;
    VipInfo vipInfo;
    std::vector<std::shared_ptr<Preset>> presets;
    std::vector<std::shared_ptr<MatePreset>> matePresets;
    std::vector<std::shared_ptr<MonsterCardPreset>> cardPresets;
    SeasonEvents seasonEvent;
    BiweeklyEventDataSet biweeklyEventDataset;
    std::vector<int> equippedMonsterCardUIDs;  // from before there were presets
    Option option;
    std::vector<std::shared_ptr<PeriodicItem>> periodicItems;
    int mateRewardCheck = 0;

    int obscuredlevel = 1;
    int64_t exp = 0;           // on the way to the next level
    int untoldLevel = 0;       // the first that was reached and has not been celebrated; 0: none
    int enhanceStageFix2 = 0;  // -1 once enhanceStage was repaired
    int enhanceStage = -1;     // highest floor cleared in the scroll dungeon
    uint64_t _stageObscured = 1;
    uint64_t _bestStageObscured = 1;
    uint64_t _nowBestStageObscured = 0;  // since the last rebirth
    std::vector<std::string> adjustSentList;
    int weaponIndex = 0;  // the hand whose weapon is drawn
    int rushCnt = 0;
    int discordCheck = 0;
    NullableText rushCoolStartTime;
    int stepPlayTime = 0;
    double stepPlayTimeNew = 0;
    uint64_t monsterKillCnt = 0, eqGetCnt = 0, midBossKillCnt = 0, returnCnt = 0;
    NullableText returnTime;        // until when a new rebirth waits
    NullableText lastLoginTimeStr;  // when the offline reward was last settled

    int dayFromBase = 0, weekFromBase = 0;  // for which the tasks were made
    std::vector<std::shared_ptr<PlayerTask>> dailyTasks, weeklyTasks, permenantTasks;
    std::vector<ResPacketGetPostData> localPostList;  // mails that the game itself has written
    std::set<int> ClaimedRemotePostList;              // mails of the server
    std::vector<int> noteClaimedList;
    int equipmentMilage = 0, mateMilage = 0, monsterCardMileage = 0, monsterCardMileageLevel = 0;
    int gameSpeedIdx = 1;
    std::vector<std::string> deepLinkRwdList;
    int lastVersion = 0;  // the newest build that has opened this save
    NullableText mail;
    int RepeatBestLevelNumber = 0;  // clears of the last stage there is
    int LockBestLevel = 0;          // that stage
    NullableText LastLoginTimeStr;
    std::optional<RebirthRushInfo> todayRebirthRushCountInfo, todayRushCountRushInfo;
    int MaxRushCount = 0;  // on one day
    int LastOnlineTime = 0;
    DateTime MapStartTime;
    bool Is_First_Rebirth = true;
    int MaxOnlineTime = 0;
    int CurrentMapID = 0;
    DateTime LastWeekTaskTime, LastDailyTaskTime;
    MateTaskDataSet mateTaskDataSet;
    std::vector<EndedPeriod> endedPeriods;
    std::set<std::string> unseen;  // paths of red dots

    FIELDS(isValid, syncCompleted, syncRewarded, gamePlayData, shopProduct, clover, dailyReward, profile, currency,
           equipmentInventory, relicsDataSet, enhanceDungeonDataSet, abilityDataSet, eliteDataSet, reinforceDataSet,
           skinDataSet, mateDataSet, monsterCardDataSet, titleDataSet, masterDungeonDataSet, smithyDataSet,
           seasonPassInfo, vipInfo, presets, matePresets, cardPresets, seasonEvent, biweeklyEventDataset,
           equippedMonsterCardUIDs, option, periodicItems, mateRewardCheck, obscuredlevel, exp, untoldLevel,
           enhanceStageFix2, enhanceStage, _stageObscured, _bestStageObscured, _nowBestStageObscured, adjustSentList,
           weaponIndex, rushCnt, discordCheck, rushCoolStartTime, stepPlayTime, stepPlayTimeNew, monsterKillCnt,
           eqGetCnt, midBossKillCnt, returnCnt, returnTime, lastLoginTimeStr, dayFromBase, weekFromBase, dailyTasks,
           weeklyTasks, permenantTasks, localPostList, ClaimedRemotePostList, noteClaimedList, equipmentMilage,
           mateMilage, monsterCardMileage, monsterCardMileageLevel, gameSpeedIdx, deepLinkRwdList, lastVersion, mail,
           RepeatBestLevelNumber, LockBestLevel, LastLoginTimeStr, todayRebirthRushCountInfo, todayRushCountRushInfo,
           MaxRushCount, LastOnlineTime, MapStartTime, Is_First_Rebirth, MaxOnlineTime, CurrentMapID, LastWeekTaskTime,
           LastDailyTaskTime, mateTaskDataSet, endedPeriods, unseen)
};
}

// Compiled once: the save's JSON takes longer than everything else in a file.
extern template void Orvane::WriteJson(std::string&, const Orvane::PlayerData&);
extern template void Orvane::ReadJson(simdjson::dom::element, Orvane::PlayerData&, const JsonPath&, JsonProblems&);
