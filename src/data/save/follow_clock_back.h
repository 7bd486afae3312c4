// For a machine whose clock ran ahead in the last game and is right again. Each moment that the save holds as a text
// comes back with it, or a rebirth and every refill would be as far away as the clock was wrong.
#pragma once

namespace Orvane {

struct PlayerData;

void FollowClockBack(PlayerData& player);
}
