// Situations of a game in which something may come in between: each is one that a player can bring about.
#pragma once
#include <span>

#include "player.h"

namespace Orvane {

struct Situation {
    enum class Hero { Beginner, Settled, Veteran };  // no dialogue heard; all heard, and the menus open; after a year

    const char* name;
    Hero hero;
    uint64_t stage, best;    // 0: those that the hero has
    void (*await)(Player&);  // from the start of the game on. Throws when it does not come
    double seconds;          // that it lasts
};

std::span<const Situation> AllSituations();
void Furnish(const Situation& situation);  // the save of the running game, for its next start
}
