// Ability growth: levels for ability stones, rune slots for gems, and the reset that gives the stones back.
// Whatever is refused costs nothing.
#pragma once
#include "data/save/abilities/ability.h"

namespace Orvane::AbilityGrowth {

enum class Obstacle { None, Locked, NeedsCards, MaxLevel, TooFewStones };
Obstacle FindObstacle(const Ability& ability);  // to its next level
bool TryLevelUp(Ability& ability);

int RuneSlotPrice(const Ability& ability);
bool TryBuyRuneSlot(Ability& ability, Rune& rune);  // and sets the rune into it

uint64_t UsedStones();  // by all abilities
int ResetPrice();
bool TryReset();
}
