// Rebirth: the hero flies back to an earlier stage.
#include "orv_game.h"

namespace Orvane {

void ORVGame::Rebirth() {
    // TODO: the flight back.
}

void ORVGame::ShowRebirthReward() {
    // TODO: show the stones.
}
}
