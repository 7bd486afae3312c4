// The biweekly event's point pass: what its steps and its chest give, and when.
#pragma once
#include <optional>

#include "data/tables/event_rows.h"
#include "passes/claim_state.h"
#include "rewards/reward_data.h"

namespace Orvane::EventPassRules {

inline constexpr int PASS_BUY_SHOP_ID = 80;

enum class Side { Free, Payed };
enum class ChestState { Closed, Filling, Claimable, UsedUp };

std::optional<RewardData> RewardOf(const BiweeklyEventPassSpecData& step, Side side);
ClaimState GetState(int step, Side side);
void GetReward(const BiweeklyEventPassSpecData& step, Side side);  // only one that is claimable

int ChestNeed();  // points
int ChestsADay();
int ExtraChests();   // that may be opened on top of them
int ChestContent();  // currency, without the pass
int ChestReward();   // for this player
ChestState GetChestState();
void OpenChest();  // only one that is claimable

bool HasReward();  // of a step, or a full chest, be it for tomorrow
}
