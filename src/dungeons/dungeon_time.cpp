#include "dungeon_time.h"

#include "data/spec_data_controller.h"

namespace Orvane {

double Utils::GetDungeonTime(std::string_view key) { return SpecDataController::GetOptionValue(key); }
}
