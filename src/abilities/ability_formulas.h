// The formulas of the hero's abilities: cooldown, damage, critical hits, the weapon swap and ability stones. They read
// the player's progress at each call. What a level costs stands in growth_costs.h.
#pragma once
#include <cstdint>

#include "ability_type.h"
#include "core/weapon_class.h"

namespace Orvane::Utils {

eWeaponClass GetAbilityToWeaponType(eAbilityType abilityType);

// Every blow goes by the weapon in hand. Screens show an ability as the worn weapon of its own class casts it; until
// the hero wears one, the weapon in its place counts.
enum class ByWeapon { InHand, OfItsClass };

// With cardAbilityCheck an ability counts as its card twin while the cards for that are in use.
float GetAbilityCoolTime(eAbilityType abilityType, bool cardAbilityCheck,
                         ByWeapon weapon = ByWeapon::InHand);  // seconds, at least 1

// The factor of the hero's blow. Both values are percentages: at level 1, and for each further level.
constexpr float fromTable = -1;
float GetAbilityDamagePer(eAbilityType abilityType, float damagePerValue, float upDamageValue, bool cardAbilityCheck,
                          ByWeapon weapon = ByWeapon::InHand);

float GetAbilityCriticalDamage();   // a fraction
float GetAbilityCriticalRate();     // per cent
float GetSwapCoolTime();            // seconds
float GetSwapCoolTimeReduceRate();  // a fraction
uint64_t GetAbilityPoint();         // ability stones for a kill that drops some
}
