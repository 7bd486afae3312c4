// The way into the master dungeon by its rule, for tests and benchmarks of the whole program.
#pragma once

namespace Orvane {

enum class eWeaponClass;

void ChooseMaster(eWeaponClass weaponClass, int floor);  // and put on its presets, with a weapon of that class
void EnterMaster(eWeaponClass weaponClass, int floor);   // returns when the master stands
}
