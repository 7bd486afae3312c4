#include "ability_data_set.h"

#include <algorithm>

#include "data/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int abilityCount = 16;
}

void AbilityDataSet::Init() {
    for (int id = 1; id <= abilityCount; ++id) activeAbilityList.push_back(std::make_shared<ActiveAbility>(id));
}

void AbilityDataSet::InitializeDataSet() {
    for (auto& ability : activeAbilityList)
        for (auto* row : SpecDataController::Instance()->GetRuneSpecdatas(ability->id))
            if (std::ranges::find(ability->runes, row->id, &Rune::id) == ability->runes.end())
                ability->runes.push_back(std::make_shared<Rune>(row->id));
    if (weaponProficiencies.empty())
        for (auto weaponClass :
             {eWeaponClass::Greatsword, eWeaponClass::Bow, eWeaponClass::Dagger, eWeaponClass::Staff})
            weaponProficiencies.push_back(std::make_shared<WeaponProficiency>(weaponClass));
}

std::shared_ptr<Ability> AbilityDataSet::GetAbility(int id) const { return activeAbilityList.at(id - 1); }
}
