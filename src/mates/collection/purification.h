// Purification: what the player can do with a mate box, from putting it into a slot to letting its mates out. Each deed
// says itself why it cannot be done, and does nothing to a box in another state than its own.
#pragma once
#include <memory>

#include "rewards/reward_data.h"

namespace Orvane {

struct CageSpecData;
struct MateBoxItem;

namespace Purification {
using Box = std::shared_ptr<MateBoxItem>;

bool Start(Box box);       // in the first free slot
void Accelerate(Box box);  // for an advertisement
void Skip(Box box);        // for gems
void ProcessReward(Box box);

// Draws the mates of one box and pays them; also for the boxes of the shop, which need no slot.
RewardDatas LetOutMates(const CageSpecData& cage, const std::string& category);
}
}
