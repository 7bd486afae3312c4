// What runes, costumes and card twins add to abilities. Each is asked at the moment of a blow, never kept.
//
//   constexpr RuneBonus ExtraSwings{7};
//   int swings = 6 + ExtraSwings.Count();
#pragma once
#include "battle/hit_info.h"

namespace Orvane {

struct AbilitySpecData;

// A rune by its id. All its values are 0 while it is not in use.
struct RuneBonus {
    bool Has() const;
    float Value() const;
    float SecondValue() const;
    float TableValue() const;  // also while it is not in use
    float Share() const { return Value() * .01f; }
    int Count() const { return ToWhole<int>(Value()); }

    int id;
};

// An ability of costumes by its number; 0 for a player who has none with it.
struct SkinBonus {
    bool Has() const;
    float Value() const;
    float Share() const { return Value() * .01f; }
    int Count() const { return ToWhole<int>(Value()); }

    int number;
};

// Two runes that make a hit stronger, one against each kind of enemy.
struct Slayers {
    void Sharpen(HitInfo& hit) const;

    RuneBonus monsters, bosses;
};

constexpr Color RogueTwinColor{.9f, .5f, .85f, 1};  // of the numbers of what the rogue's twins add

constexpr RuneBonus SlamStuns{12};  // of Sky Drop; some effects of relics ask for it as well

constexpr int AbilityId(eAbilityType type) { return int(type) + 1; }
const AbilitySpecData& AbilityRow(eAbilityType type);
bool IsTwinActive(eAbilityType twin);

// A fresh hit of the caster, as strong as that ability. A twin's hit carries its id, by which titles know it.
HitInfo AbilityHit(Entity& caster, eAbilityType type);
HitInfo TwinsExtraHit(Entity& caster, eAbilityType twin);  // what a twin adds: as strong as value_1 and value_2 say

// For runes with two values. Each does nothing while its rune is not in use.
void GrantFury(Entity& hero, RuneBonus rune);   // seconds, and percent more attack
void GrantDodge(Entity& hero, RuneBonus rune);  // seconds, and percent of the hits
HitInfoPoison AgainstPoisoned(RuneBonus rune);  // stacks that it takes, and percent more damage

// A costume's ability that raises the attack for a while after a cast.
struct SkinFury {
    void Grant(Entity& hero) const;

    SkinBonus percent;
    int buffNumber;
    float seconds;
};
}
