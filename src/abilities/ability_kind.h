// What sets each of the hero's sixteen abilities apart. Every one enters its own in its file, under the type of its
// button:
//
//   ABILITY(Meteor, .handler = &AbilityEntity::OnStaffAbility3, .growth = StarGrowth)
#pragma once
#include "ability_bonuses.h"
#include "ability_entity.h"

namespace Orvane {

struct AbilityKind {
    static const AbilityKind& Of(eAbilityType type);  // twins have none of their own
    static bool Enter(eAbilityType type, const AbilityKind& kind);

    eAbilityReturnType (AbilityEntity::*handler)(eInputType, const AbilityAim&) = nullptr;

    // How near his target must be where no stick points
    static float InCircle(const AbilityAim& aim) { return aim._range; }
    static float AlongLine(const AbilityAim& aim) { return aim._maxSize; }
    float (*reach)(const AbilityAim&) = InCircle;

    bool needsNoAim = false, twinNeedsNoAim = false;  // a press casts at once
    bool isGreat = false;                             // as which it also sounds
    bool twinCallsAlike = false;                      // the twin keeps its own sound for its blows

    // What runes and costumes add to its indicator, as shares
    static float None() { return 0; }
    float (*growth)() = None;
    float (*reachGrowth)() = None;  // of its shortest reach
    float (*chargeHaste)() = None;
    SkinBonus chargesAtOnce{};
};
}

#define ABILITY(Type, ...)                             \
    static const bool entered##Type [[maybe_unused]] = \
        ::Orvane::AbilityKind::Enter(::Orvane::eAbilityType::Type, {__VA_ARGS__});
