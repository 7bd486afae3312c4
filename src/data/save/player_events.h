// Events of the save. Screens, reports, servers and other systems listen; the rules of the save know none of them.
#pragma once
#include <chrono>
#include <cstdint>
#include <string>

#include "currency_type.h"
#include "engine/time/event.h"

namespace Orvane {

struct EquipmentItem;
enum class EqChangeType;
enum class eSeasonTaskType;

// What reports call the things that a player gains and spends.
enum class StuffType {
    Gold,
    RelicStone,
    Gem,
    Eq,
    Rune,
    ElitePoint,
    Skin,
    Relics,
    EqScroll,
    AbilityPoint,
    Cage,
    CardPoint1,
    CardPoint2,
    CardPoint3
};

// When the save is to go to the server.
struct UploadWish {
    std::chrono::duration<float> minimumInterval;  // since the last upload; sooner than that it is left out
    std::chrono::duration<float> delay;            // in which more changes may come
};

struct ItemChange {
    StuffType item{};
    bool isGain = true;
    uint64_t amount = 0, before = 0, after = 0;
    std::string where;  // the screen or the source
};

struct GemChange {
    uint64_t amount = 0;
    std::string where, detail, category;
};

// First times that the advertisers hear of.
enum class Milestone {
    Level3,
    Level5,
    Level6,
    StageClear200,
    StageClear400,
    StageClear600,
    StageClear800,
    StageClear1000,
    ShopOpen,
    RoyalUser
};

struct PlayerEvents {
    Event<CurrencyType> OnUpdateCurrency;  // after the change
    Event<> OnUpdateGold;
    Event<ItemChange> OnItemChange;  // only what reports count
    Event<GemChange> OnGetJewel, OnUseJewel;

    Event<Milestone> OnMilestone;
    Event<> OnNewDay;  // on which the game is played
    Event<> OnEventAddStage;
    Event<uint64_t> OnNewBestStage;     // however it was reached, also while nobody played
    Event<uint64_t> OnBestStageFought;  // a new best stage that was won in battle: only these count for rankings
    Event<uint64_t, uint64_t> OnUpdateNowBest;  // the best stage since the last rebirth: before and after

    // Shop and rewards
    Event<> OnShopOpened;
    Event<> OnNewTimePacks;                          // the two packs on offer have changed
    Event<eSeasonTaskType, int> OnUpdateSeasonPass;  // before and after: for what, and how much of it
    Event<> OnUpdateVipPoint;                        // before and after
    Event<int> OnGetVipPoint, OnVipLevelUp;
    AsyncEvent<> OnUpdateVipStats;
    Event<int, int> OnDailyReward;  // how many so far, how many in a row
    Event<> OnUpdateEquipmentMilage, OnUpdateEventMilage, OnUpdateMateMilage, OnUpdateMonsterCardMileage;

    Event<const EquipmentItem*> OnEquipmentAdded;  // to the inventory
    Event<const EquipmentItem*, EqChangeType> OnEquipmentStrengthened;

    Event<> OnMatesOpened, OnMonsterCardsOpened;  // their places in the menu
    AsyncEvent<> OnUpdateProficiencyStats, OnUpdateTitleStats, OnUpdateCardStats;

    Event<> OnMissionCompleted, OnMissionRewarded;

    Event<UploadWish> OnServerSaveWanted;  // the save holds something that the server should have soon
};
}
