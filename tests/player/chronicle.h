// The chronicle of a playtest: watches every frame, over all visits, and keeps what the report and the player ask for.
#pragma once
#include <map>
#include <set>
#include <string>

#include "engine/time/event.h"

namespace Orvane {

class Chronicle {
public:
    static constexpr double Standstill = 30;  // seconds; one that lasts longer is an error

    void Watch();  // the program that has just been launched

    double Seconds() const;  // of play
    double SecondsWithoutProgress() const { return Seconds() - _progressAt; }

    int defeats = 0, rebirths = 0;
    int defeatsWithoutProgress = 0;  // since the best stage of this life has last risen
    double longestStill = 0;         // seconds
    std::set<std::string> dialogs;
    std::map<std::string, double> reached;  // minute of play, by milestone

private:
    // While none of this changes, the stage flow does nothing.
    struct Flow {
        uint64_t stage = 0;
        bool isPlaying = false, isChanging = false;
        size_t enemies = 0;
        double enemyHealth = 0;
        bool operator==(const Flow&) const = default;
    };
    struct Counts {
        int defeats = 0, rebirths = 0;
        uint64_t stage = 0, bestOfLife = 0;
    };

    void OnFrame();
    void WatchDialogs();
    void WatchFlow();
    void WatchSave();
    void WatchNumbers();
    void WatchMilestones();
    void Note(std::string_view deed, uint64_t stage) const;

    int64_t _frames = 0, _stillFrames = 0;
    double _progressAt = 0;
    Flow _flow;
    std::set<std::string> _impossible;  // numbers of the save that were told already, by path
    std::optional<Counts> _counts;      // of the last frame of this visit
    Subscription _frameEnd;
    std::optional<Subscription> _openings;
};
}
