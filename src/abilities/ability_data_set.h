// The hero's sixteen abilities with their runes, and how well the hero handles each class of weapon.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/fields.h"
#include "equipment/weapon_class.h"

namespace Orvane {

struct Rune {
    Rune() = default;
    explicit Rune(int id) : id(id) {}

    bool dirtyFlag = false;  // unlocked, and not looked at yet
    int id = 0;
    bool enabled = false;  // takes one of its ability's places
    bool locked = true;

    FIELDS(dirtyFlag, id, enabled, locked)
};

struct Ability {
    Ability() = default;
    explicit Ability(int id) : id(id) {}

    bool dirtyFlag = false;
    std::vector<std::shared_ptr<Rune>> runes;  // in the order of the table
    int runeSlotCapacity = 1;                  // how many of them may be enabled
    int id = 0;                                // 1 to 16, four for each class of weapon
    int level = 0;                             // 0 until it is unlocked

    FIELDS(dirtyFlag, runes, runeSlotCapacity, id, level)
};
using ActiveAbility = Ability;

struct WeaponProficiency {
    WeaponProficiency() = default;
    explicit WeaponProficiency(eWeaponClass weaponClass) : weaponClass(weaponClass), level(1) {}

    eWeaponClass weaponClass = eWeaponClass::None;
    int level = 0;
    int exp = 0;

    FIELDS(weaponClass, level, exp)
};

struct AbilityDataSet {
    void Init();               // for a new save: all abilities, none unlocked
    void InitializeDataSet();  // adds what the tables have and the save does not: runes, classes of weapons
    std::shared_ptr<Ability> GetAbility(int id) const;

    std::vector<std::shared_ptr<WeaponProficiency>> weaponProficiencies;  // one for each class
    std::vector<std::shared_ptr<ActiveAbility>> activeAbilityList;        // by id

    FIELDS(weaponProficiencies, activeAbilityList)
};
}
