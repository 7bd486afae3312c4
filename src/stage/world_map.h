// The world map's rules: its segments, each ending at a king, and when a king's reward is due.
#pragma once
#include <vector>

#include "ui/world_data.h"

namespace Orvane::WorldMap {

enum class State { Locked, InProgress, Rewardable, Rewarded };

std::vector<WorldData> Segments();  // the last one lies beyond the end of the game
State StateOf(const WorldData& segment);
bool HasRewardWaiting();
}
