// Upgrade costs of the hero's growth. Relics, mastery and stats lower them.
#pragma once
#include <cstdint>

#include "core/weapon_class.h"

namespace Orvane::Utils {

int GetWeaponNeedExp(int level, eWeaponClass weaponClass);  // for the next level of proficiency
uint64_t GetNeedUpgradeGold(uint64_t level);                // for the next level of a trained stat
uint64_t GetAbilityLevelUpCost(int level);                  // ability stones for the next level
uint64_t GetEquipmentLevelUpCost(int level);                // scrolls for the next level of a piece

int GetRelicCnt();                       // that the player owns
int GetNeedRelicCreateCnt(int haveCnt);  // stones for the next relic
constexpr int GetNeedRelicLevelUpCnt(int level, int needStone) { return level * needStone; }
}
