// The weapon in slot 0 or 1, as formulas ask for it. An empty slot stands for the weapon in hand.
#pragma once
#include <cstdint>

namespace Orvane {

constexpr int weaponInHand = -1;

namespace Utils {
int GetEqWeaponGrade(int weaponIdx = weaponInHand);  // 0 without a weapon
int GetEqWeaponLevel(int weaponIdx = weaponInHand);  // 1 without a weapon
uint64_t GetEqTotalLevel();                          // of all that is worn, both weapons included
}
}
