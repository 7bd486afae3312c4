// What the hero's growth costs. Relics, mastery and stats make it cheaper.
#pragma once
#include <cstdint>

#include "equipment/weapon_class.h"

namespace Orvane::Utils {

int GetWeaponNeedExp(int level, eWeaponClass weaponClass);  // for the next level of proficiency
uint64_t GetNeedUpgradeGold(uint64_t level);                // for the next level of a trained stat
uint64_t GetAbilityLevelUpCost(int level);                  // ability stones for the next level
}
