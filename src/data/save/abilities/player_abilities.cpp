/*
 * Connects the player with the abilities: asks for the state of runes, finds the weapon class in
 * hand and passes experience on to the proficiency of that class.
 */
#include "ability.h"
#include "ability_data_set.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "weapon_proficiency.h"

namespace Orvane {

bool PlayerDataController::TryLevelupAbility(Ability& ability) {
    if (ability.IsMaxLevel()) return false;
    ++ability.level;
    return true;
}

// Looks only at the rune's own flag; IsHaveRune also asks for the cards.
bool PlayerDataController::IsRuneEnabled(int id) const {
    if (auto rune = GetAbilityDataSet().GetRune(id)) return rune->enabled;
    LogError("no ability has the rune {}", id);
    return false;
}

void PlayerDataController::AddWeaponProficiency(int abilityId) {
    GetWeaponProficiency(GetAbility(abilityId)->WeaponClass())->AddExp();
}

Task<> PlayerDataController::AddWeaponProficiency() { co_await GetWeaponProficiency(WeaponClass())->AddExp(); }

eWeaponClass PlayerDataController::WeaponClass() const {
    // The second weapon counts when it is selected and present, otherwise the first. If there is
    // no first, the second counts even when it is not selected.
    auto weapon = WeaponIndex() == 1 && Weapon2() ? Weapon2() : Weapon1() ? Weapon1() : Weapon2();
    return weapon ? weapon->weaponClass : eWeaponClass::None;
}
}
