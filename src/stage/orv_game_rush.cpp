// Rush: the hero flies over stages that were beaten before.
#include "engine/time/scheduler.h"
#include "orv_game.h"

namespace Orvane {

void ORVGame::Rush() {
    // TODO: the flight ahead.
}

void ORVGame::ShowRushReward() {
    // TODO: pay what the skipped stages bring.
}

Routine ORVGame::AddSeasonPointRush() {
    // TODO: the season's points, once no reward is shown.
    co_return;
}

Routine ORVGame::UpdateRushCool() {
    for (;;) {
        co_await RealSeconds(1);
        // TODO: the charges come back.
        DungeonCountCheck();
    }
}
}
