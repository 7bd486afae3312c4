// The pace of a playtest: how far the hero has come after an hour and after each day, and where he has had to wait.
// tools/pace holds it against what is wanted.
#pragma once
#include <optional>
#include <set>
#include <vector>

#include "engine/base/fields.h"
#include "engine/time/event.h"

namespace Orvane {

class Chronicle;

// A time in which a figure has not risen.
struct Halt {
    uint64_t at = 0;  // the stage, or the mission
    double minutes = 0;
    FIELDS(at, minutes)
};

struct Standing {
    double minute = 0;  // of play
    uint64_t best_stage = 0;
    int64_t level = 0, power = 0;
    uint64_t gold = 0;  // unspent
    int defeats = 0, rebirths = 0;
    Halt longest_wall;
    Halt longest_wall_itself;  // without the ways back to it after rebirths
    double rushed_back = 0;    // the share of what the last rebirth has taken that a full set of rushes brings back
    FIELDS(minute, best_stage, level, power, gold, defeats, rebirths, longest_wall, longest_wall_itself, rushed_back)
};

// Visits in a row that have brought no new ground, piece, relic, mate, title, card or level.
struct Lull {
    int after_visit = 0, visits = 0;
    FIELDS(after_visit, visits)
};

struct PaceReport {
    std::optional<Halt> first_defeat;  // until he is further than he was
    Halt longest_mission, longest_wall;
    std::optional<Standing> first_hour;
    std::vector<Standing> days;
    Lull longest_lull;
    FIELDS(first_defeat, longest_mission, longest_wall, first_hour, days, longest_lull)
};

class Pace {
public:
    explicit Pace(const Chronicle& chronicle) : _chronicle(chronicle) {}

    void Watch();  // the program that has just been launched
    void EndVisit();
    void EndDay() { report.days.push_back(StandingNow()); }

    PaceReport report;

private:
    struct Climb {
        void Follow(uint64_t figure, double minute);

        uint64_t reached = 0;
        double since = 0;  // minute of play
        Halt longest;
    };

    void OnFrame();
    void WatchStages();
    void WatchRebirths();
    void WatchFirstDefeat();
    double Minute() const;
    Standing StandingNow() const;

    const Chronicle& _chronicle;
    Climb _stages, _stagesAtTheFront, _missions;
    double _wayBack = 0;  // minutes on ground that an earlier life has won
    uint64_t _bestOfLife = 0;
    double _rushedBack = 0;
    double _lastFrameAt = 0;
    double _firstDefeatAt = 0;
    int _visits = 0;
    Lull _lull;                     // the present one
    std::set<std::string> _firsts;  // all that he has ever had to show at the end of a visit
    Subscription _frameEnd;
};
}
