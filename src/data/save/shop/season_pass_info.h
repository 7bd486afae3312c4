// Season pass progress of the player. After its last step points fill a chest of gems.
#pragma once
#include <span>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct SeasonPassSpecData;

namespace Utils {
int NowSeason();  // 0 or less before the first one
}

// What season points are given for.
enum class eSeasonTaskType { Gem, Dungeon, Return, GhostCage, Rush, None, SeasonBuy };

struct SeasonPassInfo {
    void AddCnt(int points, eSeasonTaskType type, int taskValue);
    void ProcessLevelUp();
    void ProcessJewelLevelUp();
    void ResetSeason(int season);
    void MailWhatWaits();  // what is reached and not claimed, and the chest
    int Step() const { return _obscuredStep + _jewelStep; }

    // The steps of the player's season, counted from 0. Asking begins the first season.
    std::span<const SeasonPassSpecData* const> GetSeasonPassSpecDatas();
    int GetSeasonPassSpecCnt() { return static_cast<int>(GetSeasonPassSpecDatas().size()); }
    // To ask beyond the end marks all steps as done and gives the last. Null before the first, or without any.
    const SeasonPassSpecData* GetSeasonPassSpecData(int step);

    static int GetNextNeedPointForJewelStep(int chestLevel);
    static int GetJewelReward(int chestLevel);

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
