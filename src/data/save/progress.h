// What only grows while a game is played, to tell whether one save holds all that another had.
#pragma once
#include "player_data.h"

namespace Orvane {

struct Progress {
    static Progress Of(const PlayerData& save);

    bool Holds(const Progress& earlier) const;

    uint64_t seconds = 0, bestStage = 0, level = 0, monsters = 0, pieces = 0, rebirths = 0;
    uint64_t gemsWon = 0, gemsSpent = 0, payments = 0, vipPoints = 0, costumes = 0;
    uint64_t hasRelics = 0, hasMates = 0, hasCards = 0;  // 0 or 1: their numbers also fall
    FIELDS(seconds, bestStage, level, monsters, pieces, rebirths, gemsWon, gemsSpent, payments, vipPoints, costumes,
           hasRelics, hasMates, hasCards)
};

// The products that were paid for in one copy, and not in the other.
std::vector<std::string> BoughtOnlyIn(const PlayerData& one, const PlayerData& other);

// All copies of a game have its first launch in common. Older ones may not know it.
bool AreOfOneGame(const PlayerData& one, const PlayerData& other);
}
