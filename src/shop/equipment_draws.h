// The shop's equipment draw, and its odds.
#pragma once
#include "data/tables/shop_rows.h"

namespace Orvane::Utils {

inline constexpr int BestDrawnGrade = 5;

int GetDrawnGrade(int roll);   // of a roll from 1 to 1000
int GetDrawChance(int grade);  // per mille

bool EqBuy(const ShopSpecData& row);     // takes the gems itself; false: nothing was drawn, and the player knows why
void RewardEq(const ShopSpecData& row);  // without payment

// The first draw is the tutorial's: it is free, and the same for everybody.
bool IsFirstDrawDue();
RewardDatas GetFirstDraw();  // whole by whichever key, for a mission waits for one of its pieces
}
