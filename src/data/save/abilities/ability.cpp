/*
 * Raises abilities level by level and switches their runes. TryLevelUpAbility adds one level,
 * unlocks the rune whose threshold was just met and then tells the listeners; Reset goes back to
 * level 1 and locks all runes. Slots are not stored as places: a rune uses one simply by being
 * enabled. Texts are looked up by id on each call and stay empty where a needed table row is
 * missing.
 */
#include "ability.h"

#include <algorithm>

#include "card_abilities.h"
#include "core/event_manager.h"
#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/growth/growth_costs.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
// The rune thresholds from 51 up lie beyond this level, so levelling reaches them only with the
// card twin.
constexpr int highestWithoutCards = 50;
}

void Rune::UnLock() {
    locked = false;
    // shared_from_this throws unless a shared_ptr owns the rune, so runes have to be created
    // through make_shared.
    OrvaneGameEventManager::SendEvent(PlayerEvent::RuneUnlocked, shared_from_this());
    dirtyFlag = true;
}

void Rune::OnLock() {
    // This also frees the slot, because slots in use are counted by this flag.
    enabled = false;
    locked = true;
}

std::string Rune::Name() const { return ToLocalizedString(fmt::format("rune_{}", id)); }

std::string Rune::Desc() const {
    auto* row = SpecDataController::Instance()->GetRuneSpecdata(id);
    if (!row) return "";
    return ToLocalizedString(fmt::format("rune_desc_{}", id), Green(row->value_1), Green(row->value_2));
}

const AbilitySpecData* Ability::Spec() const { return SpecDataController::Instance()->GetAbilitySpecData(id); }

eWeaponClass Ability::WeaponClass() const {
    auto* row = Spec();
    return row ? static_cast<eWeaponClass>(row->weapon_class) : eWeaponClass::None;
}

std::string Ability::Name() const {
    auto* row = Spec();
    return row ? ToLocalizedString(row->key) : "";
}

std::string Ability::Desc() const {
    // Ids start at 1 and types at 0. Ability 3 has type 2; with its cards in use the type becomes
    // 18, and the text comes from row 19.
    int type = id - 1;
    if (HasCardTwin(type)) type = ConverCardAbilityType(type);
    auto* row = SpecDataController::Instance()->GetAbilitySpecData(type + 1);
    return row ? ToLocalizedString(row->key + "_desc") : "";
}

bool Ability::IsMaxLevel() const { return level >= SpecDataController::GetOptionValue("ABILITY_MAX_LEVEL"); }

bool Ability::TryLevelUpAbility() {
    // At level 50 the step to 51 is refused without the card twin. Nothing has changed yet when
    // this returns false.
    if (IsMaxLevel() || (level >= highestWithoutCards && !HasCardTwin(id - 1))) return false;
    ++level;
    // The smaller size is the limit, since an ability may have fewer or more runes than there are
    // thresholds. Comparing for equality is enough because the level rises by one: at level 10 it
    // is the rune at place 1 that opens.
    for (size_t place = 0; place < std::min(runes.size(), Rune::UnlockLevels.size()); ++place)
        if (level == Rune::UnlockLevels[place] && runes[place]->locked) runes[place]->UnLock();
    OrvaneGameEventManager::SendEvent(PlayerEvent::AbilityLevelUp, shared_from_this());
    dirtyFlag = true;
    OnChangeAbilityLevel.Raise();
    return true;
}

uint64_t Ability::GetLevelUpCost() const { return Utils::GetAbilityLevelUpCost(level); }

// Adds up the steps from level 1: at level 4 these are the costs at levels 1, 2 and 3. Levels 0
// and 1 give 0.
uint64_t Ability::GetUsedAbilityPoint() const {
    uint64_t used = 0;
    for (int reached = 1; reached < level; ++reached) used += Utils::GetAbilityLevelUpCost(reached);
    return used;
}

void Ability::Reset() {
    // Level 1 is below the lowest threshold, 2, so no rune may stay open.
    for (auto& rune : runes) rune->OnLock();
    level = 1;
}

// Compares addresses, not ids: a copy of a rune does not count as one of this ability's.
bool Ability::Has(const Rune& rune) const { return std::ranges::count(runes, &rune, &std::shared_ptr<Rune>::get); }

int Ability::RuneSlotsInUse() const { return int(std::ranges::count(runes, true, &Rune::enabled)); }

bool Ability::TryEquipRune(Rune& rune) {
    // A rune that is already enabled counts as well, so equipping it again fails when all slots
    // are taken.
    if (!Has(rune) || !HasFreeRuneSlot()) return false;
    return rune.enabled = true;
}

bool Ability::TryUnEquipRune(Rune& rune) {
    if (!Has(rune)) return false;
    rune.enabled = false;
    return true;
}
}
