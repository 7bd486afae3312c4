// The VIP levels' rules: what a level brings, and the claim of its three rewards. Levels count from 1, as they are
// shown; the save counts them from 0.
#pragma once
#include "claim_state.h"
#include "rewards/reward_data.h"

namespace Orvane::VipRules {

constexpr int HighestLevel = 20;

// One stat, added up over a level and all below it.
struct Benefit {
    std::string key;
    float value = 0;
    bool isNew = false;  // the level itself adds to it, and the player is not past that
};

struct Benefits {
    std::vector<Benefit> main;  // the new ones first
    std::vector<Benefit> tail;  // the attack that the tail brings
};

inline constexpr std::string_view AdRemove = "ad_remove", AdPreview = "desc_preview_ad";

int OwnLevel();
Benefits BenefitsOf(int level);

RewardDatas RewardsOf(int level);
ClaimState GetRewardState(int level, const RewardData& reward);
void Claim(int level, RewardData reward);  // pays and shows it, if it is claimable
void NotiCheck();

// What play wins. Points that no level is left for come as so many gems.
RewardData ThatCounts(RewardData won);
}
