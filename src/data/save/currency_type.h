// What the player pays with.
#pragma once

namespace Orvane {

// The numbers skip 3, so a kind's place in the list is not its value.
enum class CurrencyType {
    GOLD = 0,
    GEM = 1,
    REINFORCE_STONE = 2,
    EQUIPMENT_STONE = 4,
    ABILITY_STONE = 5,
    CARD_POINT_1 = 6,
    CARD_POINT_2 = 7,
    CARD_POINT_3 = 8,
    TRANSCENDENCE_DICE = 9
};
}
