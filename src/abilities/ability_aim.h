// How an ability was aimed at the moment of its release: what its button's stick and its range indicator say.
#pragma once
#include "ability_type.h"
#include "engine/base/geometry.h"

namespace Orvane {

enum class eInputType { Down, Up };                   // of a finger on an ability's button
enum class eAbilityReturnType { None, Cancel, Use };  // to a press: aim, nothing, cast at once

namespace Utils {
constexpr float ABILITY_AUTO_TARGET_RANGE = .025f;  // a stick that is nearer to its middle counts as at rest
}

struct AbilityAim {
    // Then the ability goes at the hero's target, as it does in auto battle.
    bool IsAtRest() const { return Direction.Length() < Utils::ABILITY_AUTO_TARGET_RANGE; }

    eAbilityType _abilityType{};  // of the button: never a twin
    Vec2 Direction;               // of the stick; at its rim of length 1
    float _range = 0;             // world units: how far away an ability is placed, or finds its target
    float _maxSize = 0;           // world units: how far it reaches along a line, with what runes and costumes add
    float _value1 = 0;            // how far it is charged, up to 1
};
}
