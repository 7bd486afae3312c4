// Stats from all titles that the player owns, and their bonuses that count only with one weapon or for one ability.
#pragma once
#include "data/save/growth/title_data_set.h"
#include "stat_system.h"

namespace Orvane {

class TitleStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;

    // Percentages, read in every blow
    static float GetWeaponCriticalDamagePerOnEquip(eWeaponClass weaponClass = CarriedClass());  // of base attacks
    static float GetWeaponAttackDamagePerOnEquip(eWeaponClass weaponClass = CarriedClass());
    static float GetWeaponAttackDamagePerOnCoolTime(
        eWeaponClass weaponClass = CarriedClass());  // 0 while an ability is ready
    static float GetWeaponAbilityDamage(eWeaponClass weaponClass = CarriedClass());
    static float GetAbilityCriticalDamagePer(int id);
    static eWeaponClass CarriedClass();  // None while there is no hero

private:
    static const TitleBonuses& Bonuses();

    TitleBonuses _bonuses;
};
}
