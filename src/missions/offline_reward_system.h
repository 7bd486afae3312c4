// Offline rewards: what the hero earns while nobody plays.
//
// The save holds the moment at which the player was last seen. After two minutes away or more, the stages that the hero
// would have cleared meanwhile are offered in DialogOfflineProgress; until they are claimed that moment stands still.
// Whoever leaves the game while a lesson stops the battle is away as well.
#pragma once
#include <chrono>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/json.h"
#include "engine/time/event.h"
#include "engine/time/task.h"

namespace Orvane {

struct OfflineReward {
    uint64_t gold = 0, abilityPoint = 0;
    int exp = 0;
    uint64_t stageBefore = 0, stageAfter = 0;
    bool isMaxReached = false;  // the player was away for longer than counts
    std::chrono::seconds elapsedTime{};
    float secondPerStage = 0;
};

class OfflineRewardSystem : public std::enable_shared_from_this<OfflineRewardSystem> {
public:
    static constexpr std::chrono::seconds MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS{120};
    static constexpr std::chrono::hours LongestTime{8};
    enum class Claim { Plain, Bonus };

    void InitializeSystem();        // for the time since the last run; needs the hero's stats
    void UpdateSystem(bool force);  // every second; forced, it sets the reminders at once
    void OnLeave();
    Task<> OnResume();

    static bool IsOpen();  // the guide missions have come far enough
    static OfflineReward Compute(std::chrono::milliseconds away);
    static int BonusPercent();

    bool IsAwaitingRun() const { return _unoffered > std::chrono::milliseconds(); }  // to offer its reward
    bool IsRewardInProgress() const { return _waiting.has_value(); }
    OfflineReward Pay(Claim claim);  // the reward in progress; gives what was paid

private:
    void NoteThatPlayerIsHere() const;
    static std::chrono::milliseconds TimeAway();
    void ProcessReward();
    static void ScheduleReminders();
    void OnInput();
    bool IsLeftStanding() const;

    std::chrono::milliseconds _unoffered{};  // time away that a run must begin for
    std::optional<OfflineReward> _waiting;
    int updateCount = 0;  // since the reminders were last set
    double _lastInput = 0;
    std::vector<Subscription> _input;
};
}
