// The hero's sixteen abilities, and how well the hero handles each class of weapon.
#pragma once
#include <map>

#include "ability.h"
#include "weapon_proficiency.h"

namespace Orvane {

struct AbilityDataSet {
    using Abilities = std::vector<std::shared_ptr<ActiveAbility>>;

    void Init();               // for a new save: all abilities, none unlocked
    void InitializeDataSet();  // adds what the save lacks: abilities, runes, classes of weapons
    std::shared_ptr<Ability> GetAbility(int id) const;
    std::shared_ptr<Rune> GetRune(int id) const;  // of any ability
    const Abilities& GetActiveAbilityList(eWeaponClass weaponClass) const;
    std::shared_ptr<WeaponProficiency> GetWeaponProficiency(eWeaponClass weaponClass) const;

    std::vector<std::shared_ptr<WeaponProficiency>> weaponProficiencies;  // by class
    Abilities activeAbilityList;                                          // by id

    FIELDS(weaponProficiencies, activeAbilityList)

private:
    std::map<eWeaponClass, Abilities> activeAbilityDic;
    std::unordered_map<int, std::shared_ptr<Rune>> runeDic;
};
}
