// Kills: one playtest after the other plays on the same folder, each in a process of its own, until SIGKILL ends it at
// a random moment. The next must find a whole save that holds all that was written, and go on with just that one.
#pragma once
#include "playtest.h"

namespace Orvane {

struct KillReport {
    int kills = 0;
    int in_start = 0;  // of them, before the player could act
    int in_write = 0;  // while a save was on its way to the disk, which it never reached
    int errors = 0;
    double minutes = 0;  // of play, in all
    uint64_t best_stage = 0;
    FIELDS(kills, in_start, in_write, errors, minutes, best_stage)
};

// No program may be running in this process. The seed decides what is played, but not where the disk is at a kill.
KillReport KillAgainAndAgain(Playtest::Options options, int kills);
}
