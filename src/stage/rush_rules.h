// The rules of a rush: its charges and how they come back, how far one carries, and what the stages on the way pay.
#pragma once
#include <cstdint>

namespace Orvane {

namespace Utils {
int GetRushMaxCnt();    // charges that can be saved up
int GetRushStageCnt();  // for one charge
int GetRushCoolTime();  // seconds for a new charge; at least 1
bool RollFreeRush();

// Adds the charges whose time has come, and gives the seconds until the next.
int UpdateRushCool();
}

enum class RushKind { Paid, Free };

// One flight, from its first rush to the landing. In the air it only counts, so that a game which is closed meanwhile
// has lost nothing.
struct RushFlight {
    static RushFlight Begin();  // at the current stage, for one charge
    void Extend(RushKind kind);
    bool IsAtBestStage() const;
    int ChargesLeft() const;

    // At the landing: takes the charges and pays. The levels that its experience is worth come with the next AddExp.
    void Settle();

    uint64_t _startStage = 0, _changeStageCnt = 0;  // from where, and how far by now
    int _normalRush = 0, _bonusRush = 0;            // stages that paid rushes have added, and free ones
    int _rushCnt2 = 0;                              // rushes of either kind
    int _chargesUsed = 0;
    uint64_t _rushGold = 0, _rushAbility = 0;
    int _rushExp = 0;

private:
    void AddSpoilsOf(uint64_t stage);
};
}
