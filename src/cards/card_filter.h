// The filter of a list of cards, by a weapon's and an area's synergy, and the order of the inventory.
#pragma once
#include "data/save/cards/monster_card.h"

namespace Orvane {

struct CardFilter {
    static constexpr int All = 0;

    bool Passes(const MonsterCard& card) const;

    // Those that pass: the preset's own first, then by grade, star and kind. Equal ones keep their order.
    MonsterCards Sort(const MonsterCards& cards, int presetId) const;

    int weaponId = All, areaId = All;  // of synergies
};
}
