// What the player's relics and mastery give, for the formulas of the battle. 0 without that relic or node.
#pragma once
#include "data/save/growth/mastery_node.h"
#include "data/save/growth/relic_effect.h"

namespace Orvane {

float Relic(RelicEffect effect);
float Mastery(MasteryNode node);
}
