// The formulas of the hero's abilities: cooldown, damage, critical hits, the weapon swap and ability stones. They read
// the player's progress at each call. What a level costs stands in growth_costs.h.
#pragma once
#include <cstdint>

#include "ability_type.h"
#include "core/weapon_class.h"

namespace Orvane::Utils {

eWeaponClass GetAbilityToWeaponType(eAbilityType abilityType);

// With cardAbilityCheck an ability counts as its card twin while the cards for that are in use.
float GetAbilityCoolTime(eAbilityType abilityType, bool cardAbilityCheck);  // seconds, at least 1

// The factor of the hero's blow. Both values are percentages: at level 1, and for each further level.
constexpr float fromTable = -1;
float GetAbilityDamagePer(eAbilityType abilityType, float damagePerValue, float upDamageValue, bool cardAbilityCheck);

float GetAbilityCriticalDamage();   // a fraction
float GetAbilityCriticalRate();     // per cent
float GetSwapCoolTime();            // seconds
float GetSwapCoolTimeReduceRate();  // a fraction
uint64_t GetAbilityPoint();         // ability stones for a kill that drops some
}
