// The cards' option table as typed lists: packs and their odds, slots, synergies, mileage and stage rewards.
#pragma once
#include <array>
#include <map>

#include "data/save/currency_type.h"
#include "rewards/reward_data.h"

namespace Orvane {

class GameTables;

// Every `probability` is a weight among its neighbours, but for a pack's.
struct MonsterCardStarProbability {
    int starCount = 0, probability = 0;
};

struct MonsterCardPackProbability {
    int grade = 0, probability = 0;
};

struct MonsterCardPack {
    int id = 0;
    CurrencyType currencyType{};
    uint64_t cost = 0;    // of one card
    int mileage = 0;      // for one card
    int probability = 0;  // which grade weights it draws by
};

struct MonsterCardMilageReward {
    bool IsRandomCard() const { return rewardType == "monster_card_grade"; }  // of the grade rewardId
    RewardData ParseReward() const;                                           // a random card is drawn anew each time

    int level = 0, needPoint = 0;
    std::string rewardType;
    int rewardId = 0, rewardAmount = 0, probability = 0;
};

struct MonsterCardSlotInfo {
    int slotId = 0;
    bool isMasterSlot = false;
    int unlockStage = 0;
    uint64_t unlockJewel = 0;
};

// One level of a synergy.
struct MonsterCardSynergyInfo {
    int count = 0;                  // cards needed
    std::string key;                // of an area's text
    std::array<float, 2> values{};  // an area's effect; for a weapon the first is the ability that it wakes
};

struct MonsterCardPointReward {
    uint64_t stage = 0;
    CurrencyType currencyType{};
    uint64_t amount = 0;
};

struct MonsterCardOptions {
    static MonsterCardOptions Read(const GameTables& tables);  // throws for a list that is missing or malformed

    const MonsterCardPack& Pack(int id) const;
    const std::vector<MonsterCardStarProbability>& SummonStars() const { return StarProbDic.at(1); }
    std::vector<MonsterCardMilageReward> MilageRewardsOf(int level) const;
    int CountMin(int synergyId) const;
    int CountMax(int synergyId) const;

    std::map<int, std::vector<MonsterCardStarProbability>> StarProbDic;
    std::map<int, std::vector<MonsterCardPackProbability>> PackProbDic;
    std::vector<MonsterCardPack> Packs;
    std::vector<MonsterCardMilageReward> MilageRewards;
    std::vector<MonsterCardSlotInfo> SlotInfos;
    std::map<int, std::vector<MonsterCardSynergyInfo>> SynergyInfoDic;  // by synergy
    std::vector<MonsterCardPointReward> PointRewardInfos;               // grows as the player climbs past its end
};
}
