// What the player's relics and mastery give, for the formulas of the battle. 0 without that relic or node.
#pragma once
#include "data/save/player_data_controller.h"

namespace Orvane {

constexpr int GradeA = 3, GradeS = 4;  // of the weapon in hand, from which some relics count

inline float Relic(RelicEffect effect) {
    return PlayerDataController::Instance()->GetRelicsDataSet().GetRelicStatData(effect);
}
inline float Mastery(MasteryNode node) { return PlayerDataController::Instance()->GetEliteDataSet().GetValue(node); }
}
