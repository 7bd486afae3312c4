// Player summaries for analytics: progress, belongings and worn items as short texts.
#pragma once
#include "data/save/player_data_controller.h"
#include "event_parameters.h"

namespace Orvane {

EventParameters SummarizeProgress(const PlayerDataController& player);
EventParameters SummarizeBelongings(const PlayerDataController& player);  // by grade, worn and in all
std::string HighestEquipmentQuality(const PlayerDataController& player);  // C to SSS
}
