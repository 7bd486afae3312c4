// An equipment preset: a saved outfit. The player has three; then there is one for each weapon class.
#pragma once
#include <array>

#include "engine/base/fields.h"

namespace Orvane {

inline constexpr int firstDungeonPreset = 4;  // worn in the master dungeon only; so it is with mates and cards

struct Preset {
    bool activated = false;  // worn now: one of all
    int presetId = 0;
    std::array<int, 7> equippedItemUIDs{};  // two weapons, then helmet, armour, shoes, necklace, rings; 0: nothing

    FIELDS(activated, presetId, equippedItemUIDs)
};
}
