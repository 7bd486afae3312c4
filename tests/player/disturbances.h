// Disturbances: a game is brought to a random moment, and at any frame of it something comes in between: the window is
// put away, the machine sleeps, the game is closed, a key is pressed. Once the player has answered what is on the
// screen, the battle must go on, and the books must be right. Each case is a game of its own, and its seed plays it
// again.
#pragma once
#include "playtest.h"

namespace Orvane {

struct DisturbanceReport {
    int cases = 0, failures = 0, errors = 0;
    double longest_wait_s = 0;  // for the battle
    FIELDS(cases, failures, errors, longest_wait_s)
};

// The first has the options' seed, and each further one the next.
DisturbanceReport DisturbAgainAndAgain(Playtest::Options options, int cases);
}
