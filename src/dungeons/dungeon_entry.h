// The gate of the side dungeons: when each opens, what an entry costs, and the entry itself, played or swept.
// A level counts from 0, a master's floor from 1. What is refused says why in a toast, and costs nothing.
#pragma once
#include <string>

#include "core/weapon_class.h"
#include "data/save/dungeons/side_dungeon.h"
#include "data/save/periodic_item.h"

namespace Orvane {

enum class eDungeonEnterType { Normal, ImmediateClear };  // played, or swept: paid at once

namespace DungeonEntry {
// The four that cost a token
int GetUnlockLevel(SideDungeon dungeon);  // of the hero
bool IsUnlocked(SideDungeon dungeon);
PeriodicItem& Token(SideDungeon dungeon);
bool NeedsAdvert(SideDungeon dungeon);  // no token is left, but the extra entry

int GetDungeonMaxLevel(SideDungeon dungeon);  // how many there are
int HighestOpenLevel(SideDungeon dungeon);    // in the relic dungeon all are open
bool IsCleared(SideDungeon dungeon, int level);
bool OffersSweep(SideDungeon dungeon, int level);
uint64_t AdvisedPower(SideDungeon dungeon, int level);  // 0: it advises none

void StartDungeon(SideDungeon dungeon, int level, eDungeonEnterType type);

constexpr int RerollGems = 100;
bool RerollFloor(int floor);  // of the relic dungeon: other buffs and weapons. False: too few gems

// The masters, who ask for none
int MasterUnlockStage();
bool AreMastersUnlocked();
int ClearedFloors(eWeaponClass weaponClass);
bool IsAllclear(eWeaponClass weaponClass);
bool IsPrsetReady(eWeaponClass weaponClass);       // the outfit of that class has a weapon
bool LeavesCardsAtHome(eWeaponClass weaponClass);  // he has some, but that outfit none
bool LeavesMatesAtHome(eWeaponClass weaponClass);
int64_t PowerInTrial(eWeaponClass weaponClass);  // in that outfit, and without training
int GetPlayerMeanAbilityLevel(eWeaponClass weaponClass);

void EnterMaster(eWeaponClass weaponClass);  // on his next floor
}
}
