// The kinds of status that a unit can have. The numbers are also the places of their icons in units.xml: a new kind
// comes last.
#pragma once

namespace Orvane {

enum class eCCType {
    Poison,  // only counted: abilities burst it
    Fire,
    Freeze,
    DamagePerUp,
    AtkSpeedNesting,
    DamagePerNesting,
    DodgePerNesting,
    Stun,
    Shield,
    DeathBoom,
    PoisonDot,
    MateAtkSpeedNesting,
    DefDecrease,
    MateAtkUp,
    Mate14Critical,
    MateCriticalDmg,
    MateHp,
    TechniqueCool,  // the five pick-ups
    TechniqueAtk,
    TechniqueCriPer,
    TechniqueAbilityDmg,
    TechniqueAtkSpd,
    MateMoveSpeedNesting,
    StingerPoison,
    Invincible,

    End,
};
constexpr int CCTypeCount = int(eCCType::End);
}
