#include "weapon_proficiency_stat_system.h"

#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

void WeaponProficiencyStatSystem::UpdateValue() {
    auto bonusOf = [](eWeaponClass weaponClass) {
        return PlayerDataController::Instance()->GetWeaponProficiency(weaponClass)->GetStatValue();
    };
    value = {};
    value.attack_damage_per = bonusOf(eWeaponClass::Greatsword) * 0.01f;
    value.critical_rate = bonusOf(eWeaponClass::Bow);
    value.attack_speed = bonusOf(eWeaponClass::Dagger);
    value.critical_power = bonusOf(eWeaponClass::Staff);
    StatSystem::UpdateValue();
}
}
