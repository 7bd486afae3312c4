// The biweekly event's board game: the weighted draw of a cell, and a new board around a grand prize of one's choice.
#pragma once
#include <optional>

#include "rewards/reward_data.h"

namespace Orvane {

enum class eBiweeklyEventGrandRewardType {
    SS_SWORD,
    SS_BOW,
    SS_DAGGER,
    SS_STAFF,
    SS_HAT,
    SS_SHIRTS,
    SS_SHOES,
    SS_NECKLESS,
    SS_RING,
    SS_PET_DESERT,
    SS_PET_MUSHROOM,
    SS_PET_FROST
};

namespace EventBoardRules {

int DrawCost();
bool CheckNeedCurrency();

std::optional<RewardData> PrizeAt(int idx);  // a random one is settled at the first look, and then stays

// By the weights of the undrawn cells, without one and with another. None when nothing has any weight.
std::optional<int> GetRandomIdx(std::optional<int> exceptIdx = {}, std::optional<int> includeIdx = {});

struct Drawn {
    int idx;
    RewardDatas paid;  // for EventRewardBase::ShowRewardFromList
};

// Takes the cost, pays the prize and saves. None, and nothing is spent, where nothing can be drawn.
std::optional<Drawn> Draw();

struct GrandPrize {
    std::string type;
    int id = 0;

    std::optional<RewardData> Look() const;
};

std::optional<GrandPrize> DetermineGrandInfo(eBiweeklyEventGrandRewardType choice);  // one of that kind, at random
void ResetBillboard(const GrandPrize& grand);
}
}
