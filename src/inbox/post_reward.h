// What a post holds, and the paying of it. Posts come from outside: one may name what this game does not have.
#pragma once
#include <optional>

#include "backend/post_data.h"
#include "rewards/reward_data.h"

namespace Orvane {

std::optional<RewardData> RewardDataConvert(const ResPacketGetPostData& post);  // none: nothing can be paid for it

bool PayPost(const ResPacketGetPostData& post);  // and shows it; false: nothing was paid
}
