// Weapon proficiency: how well the hero handles one class of weapon. Every kill with it counts; its first levels unlock
// the abilities of the class, every fifth strengthens the hero.
#pragma once
#include "core/weapon_class.h"
#include "engine/base/fields.h"
#include "engine/time/event.h"

namespace Orvane {

struct WeaponProficiency : std::enable_shared_from_this<WeaponProficiency> {
    WeaponProficiency() = default;
    explicit WeaponProficiency(eWeaponClass weaponClass, int level = 1) : weaponClass(weaponClass), level(level) {}

    Task<> AddExp();  // for one kill
    Event<> OnChangeWeaponProficiency;
    int GetNeedExp() const;
    float Proportion() const;    // of the way to the next level
    float GetStatValue() const;  // of the stat that its class gives
    static std::string GetWeaponProficiencyBonus(eWeaponClass weaponClass, int level);  // "Attack speed 1.5%"

    eWeaponClass weaponClass = eWeaponClass::None;
    int level = 0;
    int exp = 0;

    FIELDS(weaponClass, level, exp)
};
}
