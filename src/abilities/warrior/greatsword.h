// What the abilities of the greatsword share.
#pragma once
#include "abilities/ability_bonuses.h"

namespace Orvane {

constexpr float Ahead = 2.3f;           // of the hero, where his blade falls
constexpr float BladeSeconds = .2f;     // from the start of a swing until it falls
constexpr float RecoverySeconds = .7f;  // after a dash or a leap

void Quake();
}
