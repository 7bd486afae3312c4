// Damages: one playtest, and then a start on each of many copies of its folder, every one with another damage to one of
// its files. The game must start each time, go on where the player was, and tell of everything that it has set aside.
#pragma once
#include "playtest.h"

namespace Orvane {

struct DamageReport {
    int folders = 0;
    int told = 0;             // of them, with a word to the player
    double longest_loss = 0;  // seconds of play
    int errors = 0;
    FIELDS(folders, told, longest_loss, errors)
};

// No program may be running in this process. The seed decides what is played and which files are damaged in which way.
DamageReport DamageAgainAndAgain(Playtest::Options options, int folders);
}
