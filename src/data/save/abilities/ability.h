// One of the hero's sixteen abilities, and the runes that its levels unlock. Screens pay for a level; here stands what
// it costs and what it brings.
#pragma once
#include <array>

#include "core/weapon_class.h"
#include "engine/base/fields.h"
#include "engine/time/event.h"

namespace Orvane {

struct AbilitySpecData;

struct Rune : std::enable_shared_from_this<Rune> {
    static constexpr std::array UnlockLevels = {2, 10, 18, 26, 51, 60, 70, 80};  // of the ability, by the rune's place

    Rune() = default;
    explicit Rune(int id) : id(id) {}

    void UnLock();
    void OnLock();
    std::string Name() const;
    std::string Desc() const;

    bool dirtyFlag = false;  // unlocked, and not looked at yet
    int id = 0;
    bool enabled = false;  // takes one of its ability's places
    bool locked = true;

    FIELDS(dirtyFlag, id, enabled, locked)
};

struct Ability : std::enable_shared_from_this<Ability> {
    static constexpr int MAX_RUNE_SLOT_COUNT = 8;

    Ability() = default;
    explicit Ability(int id) : id(id) {}

    const AbilitySpecData* Spec() const;
    eWeaponClass WeaponClass() const;
    std::string Name() const;
    std::string Desc() const;  // of what it is with the cards in use

    bool IsMaxLevel() const;
    bool TryLevelUpAbility();  // false: as high as it goes. Its last levels need the cards that make it a card ability.
    Event<> OnChangeAbilityLevel;
    uint64_t GetLevelUpCost() const;       // ability stones
    uint64_t GetUsedAbilityPoint() const;  // what its levels have cost: a reset gives it back
    void Reset();                          // to level 1, without runes

    int RuneSlotsInUse() const;  // also by runes that rest while their cards are away
    bool HasFreeRuneSlot() const { return RuneSlotsInUse() < runeSlotCapacity; }
    bool TryEquipRune(Rune& rune);  // false: all places are taken
    bool TryUnEquipRune(Rune& rune);

    bool dirtyFlag = false;
    std::vector<std::shared_ptr<Rune>> runes;  // in the order of the table
    int runeSlotCapacity = 1;                  // how many of them may be enabled
    int id = 0;                                // 1 to 16, four for each class of weapon
    int level = 0;                             // 0 until it is unlocked

    FIELDS(dirtyFlag, runes, runeSlotCapacity, id, level)

private:
    bool Has(const Rune& rune) const;
};
using ActiveAbility = Ability;
}
