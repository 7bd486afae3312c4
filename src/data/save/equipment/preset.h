// An equipment preset: a saved outfit. The player has three; from 4 on there is one for each weapon class, worn in the
// master dungeon.
#pragma once
#include <array>

#include "engine/base/fields.h"

namespace Orvane {

struct Preset {
    bool activated = false;  // worn now: one of all
    int presetId = 0;
    std::array<int, 7> equippedItemUIDs{};  // two weapons, then helmet, armour, shoes, necklace, rings; 0: nothing

    FIELDS(activated, presetId, equippedItemUIDs)
};
}
