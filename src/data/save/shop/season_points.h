// Points for the season pass, which ordinary play earns. A season is a calendar month.
#pragma once
#include <array>

#include "engine/base/json.h"
#include "season_pass_info.h"

namespace Orvane::Utils {

// By eSeasonTaskType: for 50 gems spent at once, a dungeon entered, a rebirth, a mate's box, a stage rushed over.
inline constexpr std::array SEASON_PASS_QUEST_POINT{3, 10, 20, 20, 2};

void AddSeasonPoint(eSeasonTaskType type, int taskValue = 1);  // taskValue: how many gems, boxes, stages
DateTime SeasonEndTime();                                      // its last second
}
