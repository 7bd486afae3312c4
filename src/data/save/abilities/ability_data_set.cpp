#include "ability_data_set.h"

#include <algorithm>

#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int abilityCount = 16;
}

void AbilityDataSet::Init() {
    for (int id = 1; id <= abilityCount; ++id) activeAbilityList.push_back(std::make_shared<ActiveAbility>(id));
}

void AbilityDataSet::InitializeDataSet() {
    activeAbilityDic.clear();
    runeDic.clear();
    for (auto& ability : activeAbilityList) {
        for (auto* row : SpecDataController::Instance()->GetRuneSpecdatas(ability->id))
            if (std::ranges::find(ability->runes, row->id, &Rune::id) == ability->runes.end())
                ability->runes.push_back(std::make_shared<Rune>(row->id));
        for (auto& rune : ability->runes) runeDic.try_emplace(rune->id, rune);
        activeAbilityDic[ability->WeaponClass()].push_back(ability);
    }
    if (weaponProficiencies.empty())
        for (auto weaponClass :
             {eWeaponClass::Greatsword, eWeaponClass::Bow, eWeaponClass::Dagger, eWeaponClass::Staff})
            weaponProficiencies.push_back(std::make_shared<WeaponProficiency>(weaponClass));
}

std::shared_ptr<Ability> AbilityDataSet::GetAbility(int id) const { return activeAbilityList.at(id - 1); }

std::shared_ptr<Rune> AbilityDataSet::GetRune(int id) const {
    auto found = runeDic.find(id);
    return found == runeDic.end() ? nullptr : found->second;
}

const AbilityDataSet::Abilities& AbilityDataSet::GetActiveAbilityList(eWeaponClass weaponClass) const {
    static const Abilities none;
    auto found = activeAbilityDic.find(weaponClass);
    return found == activeAbilityDic.end() ? none : found->second;
}

std::shared_ptr<WeaponProficiency> AbilityDataSet::GetWeaponProficiency(eWeaponClass weaponClass) const {
    return weaponProficiencies.at(static_cast<size_t>(weaponClass) - 1);
}
}
