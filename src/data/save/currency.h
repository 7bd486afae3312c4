// The player's wallet. Balances stop at their largest value.
#pragma once
#include <cstdint>

#include "currency_type.h"
#include "engine/base/fields.h"

namespace Orvane {

// The balances are unsigned, so whoever takes something has to compare first: 0 less 1 would wrap
// round to the largest value.
struct Currency {
    // A new wallet starts with 1000 gold and nothing else.
    uint64_t _goldObscuredULong = 1000;
    uint64_t _gemObscuredULong = 0;
    uint64_t _reinforceStoneObscuredULong = 0;
    uint64_t _relicsStoneObscuredULong = 0;  // nothing gives or takes them
    uint64_t _equipmentStoneObscuredULong = 0;
    uint64_t _abilityStoneObscuredULong = 0;
    uint64_t _cardPoint1ObscuredULong = 0, _cardPoint2ObscuredULong = 0, _cardPoint3ObscuredULong = 0;
    uint64_t _transcendenceDice = 0;

    // Names every balance above; a new one has to be added here as well.
    FIELDS(_goldObscuredULong, _gemObscuredULong, _reinforceStoneObscuredULong, _relicsStoneObscuredULong,
           _equipmentStoneObscuredULong, _abilityStoneObscuredULong, _cardPoint1ObscuredULong, _cardPoint2ObscuredULong,
           _cardPoint3ObscuredULong, _transcendenceDice)
};
}
