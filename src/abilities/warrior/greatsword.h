// What the abilities of the greatsword share.
#pragma once
#include "abilities/ability_bonuses.h"

namespace Orvane {

constexpr float Ahead = 2.3f;           // of the hero, where his blade falls
constexpr float BladeSeconds = .2f;     // from the start of a swing until it falls
constexpr float RecoverySeconds = .7f;  // after a dash or a leap

constexpr RuneBonus DashFury{2};
void Enrage(Entity& hero, RuneBonus fury);  // dash and leap renew one and the same buff
void Quake();
}
