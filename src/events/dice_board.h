// The board game of the season event: a ring of tiles, a token and two dice.
//
// A throw is decided, paid and saved at once. Its screen then only shows what has been settled.
#pragma once
#include "data/tables/event_rows.h"
#include "rewards/reward_data.h"

namespace Orvane {

struct DiceThrow {
    int dice1 = 0, dice2 = 0;
    const SeasonEventBoardSpecData* tile = nullptr;  // on which the token stops, after all pushes
    RewardData reward;                               // what that has paid
    bool isBonusReward = false;                      // it has passed the start

    int Sum() const { return dice1 + dice2; }
    bool IsDouble() const { return dice1 == dice2; }
};

namespace DiceBoard {
inline constexpr int BOARD_TILE_MAX_COUNT = 16;

// Only while the event runs. Tiles count from 1.
const SeasonEventBoardSpecData& Tile(int id);
int TokenTile();
int Step(int from, int steps);  // the tile so many further round the ring, or back

int PushOf(const SeasonEventBoardSpecData& tile);           // steps; below 0 backwards, 0 where the token stays
RewardData RewardOf(const SeasonEventBoardSpecData& tile);  // None for the start and the arrows

int RollDie();
DiceThrow Settle(int dice1, int dice2);    // the caller has spent the die
void ShowReward(const DiceThrow& thrown);  // once for each throw: its VIP points only then raise the level
}
}
