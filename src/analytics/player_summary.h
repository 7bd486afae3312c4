// What the player has reached, owns and wears, as short texts for reports.
#pragma once
#include "data/save/player_data_controller.h"
#include "event_parameters.h"

namespace Orvane {

EventParameters SummarizeProgress(const PlayerDataController& player);
EventParameters SummarizeBelongings(const PlayerDataController& player);  // by grade, worn and in all
std::string HighestEquipmentQuality(const PlayerDataController& player);  // C to SSS
}
