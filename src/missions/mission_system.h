// Guide missions: the chain of small goals that leads a player through the game, one step after the other.
#pragma once
#include "engine/time/task.h"

namespace Orvane {

class MissionSystem : public std::enable_shared_from_this<MissionSystem> {
public:
    Task<> InitializeSystem();  // once the game and the tutorial are set up
};
}
