/*
 * Completes the abilities and proficiencies of a save and builds the lookups over them.
 * InitializeDataSet first fills up both lists, then gives each ability its missing runes and
 * enters everything into the maps by rune id and weapon class. The maps share their records with
 * the lists and are not among the FIELDS, so GetRune and GetActiveAbilityList find nothing until
 * it has run.
 */
#include "ability_data_set.h"

#include <algorithm>

#include "ability_counts.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int weaponClassCount = 4;

// Records are found by their place: gives the list one for each key from 1 to `count`, in that order.
template <class Record, class Key>
void Complete(std::vector<std::shared_ptr<Record>>& records, Key Record::* key, int count) {
    // With the keys 3 and 1 in the list and a count of 3, the result is the old 1, a new 2 and the
    // old 3. Records with other keys, and second ones with the same key, are dropped.
    std::vector<std::shared_ptr<Record>> complete;
    for (int number = 1; number <= count; ++number) {
        auto found = std::ranges::find(records, Key(number), key);
        complete.push_back(found != records.end() ? *found : std::make_shared<Record>(Key(number)));
    }
    records = std::move(complete);
}

// Else a rune that its level did not open would stay locked until the next reset.
void OpenReachedRunes(Ability& ability) {
    // Compares with "at least", as the level may be well past a threshold: level 20 opens places
    // 0, 1 and 2. Sends no event and marks nothing as new.
    for (size_t place = 0; place < std::min(ability.runes.size(), Rune::UnlockLevels.size()); ++place)
        if (ability.level >= Rune::UnlockLevels[place]) ability.runes[place]->locked = false;
}
}

void AbilityDataSet::Init() { Complete(activeAbilityList, &Ability::id, AbilityCount); }

void AbilityDataSet::InitializeDataSet() {
    Init();
    Complete(weaponProficiencies, &WeaponProficiency::weaponClass, weaponClassCount);

    // Without this, a second call would list every ability twice under its class.
    activeAbilityDic.clear();
    runeDic.clear();
    for (auto& ability : activeAbilityList) {
        // Runes already in the list keep their state; missing ones go to the end, locked and not
        // enabled.
        for (auto* row : SpecDataController::Instance()->GetRuneSpecdatas(ability->id))
            if (std::ranges::find(ability->runes, row->id, &Rune::id) == ability->runes.end())
                ability->runes.push_back(std::make_shared<Rune>(row->id));
        // Has to follow the loop above, because a rune's place in the list decides its threshold.
        OpenReachedRunes(*ability);
        for (auto& rune : ability->runes) runeDic.try_emplace(rune->id, rune);
        activeAbilityDic[ability->WeaponClass()].push_back(ability);
    }
}

// The list is complete and sorted by id, so id 1 is at place 0. An id outside the list makes at()
// throw.
std::shared_ptr<Ability> AbilityDataSet::GetAbility(int id) const { return activeAbilityList.at(id - 1); }

std::shared_ptr<Rune> AbilityDataSet::GetRune(int id) const {
    auto found = runeDic.find(id);
    return found == runeDic.end() ? nullptr : found->second;
}

const AbilityDataSet::Abilities& AbilityDataSet::GetActiveAbilityList(eWeaponClass weaponClass) const {
    // The method returns a reference, so the empty answer needs a list that outlives the call.
    static const Abilities none;
    auto found = activeAbilityDic.find(weaponClass);
    return found == activeAbilityDic.end() ? none : found->second;
}

std::shared_ptr<WeaponProficiency> AbilityDataSet::GetWeaponProficiency(eWeaponClass weaponClass) const {
    return weaponProficiencies.at(static_cast<size_t>(weaponClass) - 1);
}
}
