// How far the player has come in this season's pass. After its last step points fill a chest of gems.
#pragma once
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct SeasonPassInfo {
    std::vector<int> _freeRewarded, _payedRewarded;  // steps whose reward was claimed
    int _obscuredStep = 0;                           // steps done
    int _jewelStep = 0;                              // levels of the chest
    int _obscuredCnt = 0;                            // points on the way to the next of either
    int _obscuredPayed = 0;                          // 1: the paid pass was bought
    int _useGemCnt = 0;                              // spent gems that make no whole point yet
    int _lastSeason = 0;                             // that this record is about
    int _jewelChest = 0;                             // gems in it

    FIELDS(_freeRewarded, _payedRewarded, _obscuredStep, _jewelStep, _obscuredCnt, _obscuredPayed, _useGemCnt,
           _lastSeason, _jewelChest)
};
}
