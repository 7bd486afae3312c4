// The presets in which the masters are fought: one for each weapon class, numbered behind the player's own.
#pragma once
#include "core/weapon_class.h"

namespace Orvane::ClassPresets {

inline constexpr int PlayersOwn = 3;

constexpr bool Holds(int presetId) { return presetId > PlayersOwn; }
constexpr int IdOf(eWeaponClass weaponClass) { return PlayersOwn + int(weaponClass); }
constexpr eWeaponClass ClassOf(int presetId) { return eWeaponClass(presetId - PlayersOwn); }
}
