// Settings that come with the save to every device, and the features that the player has reached.
#pragma once
#include "engine/base/fields.h"

namespace Orvane {

struct PlayerOption {
    float bgm = 1, sfx = 1;
    bool camShake = true, weatherFX = true, lowPowerMode = true;
    bool subAbilityCoolView = false, leftHanded = false, showCooldown = false;
    bool shopOpened = false, reinforceOpened = false, monsterCardOpened = false, mateOpened = false;
    bool taskOpened = false;
    bool MateTaskOpened() const { return mateOpened; }  // expeditions come with the mates

    FIELDS(bgm, sfx, camShake, weatherFX, lowPowerMode, subAbilityCoolView, leftHanded, showCooldown, shopOpened,
           reinforceOpened, monsterCardOpened, mateOpened, taskOpened)
};
}
