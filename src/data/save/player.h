// The short way to the player's save, for files that ask it much.
#pragma once
#include "player_data_controller.h"

namespace Orvane {

inline PlayerDataController& Player() { return *PlayerDataController::Instance(); }
}
