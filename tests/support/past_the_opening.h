// Prepares the save of a game that is being launched: its player has been through the opening, and no dialogue comes
// between him and what a test or a benchmark is about.
//
//   Program program({.date = FirstDate});
//   PastTheOpening past;
#pragma once
#include <set>

#include "engine/time/event.h"

namespace Orvane {

void HearAllDialogues(const std::set<int>& but = {});

class PastTheOpening {
public:
    struct Options {
        bool isBeginner = false;       // all dialogues are still to come, and training is to be opened by its mission
        std::set<int> dialogues = {};  // or only these are still to come
    };

    PastTheOpening() : PastTheOpening(Options{}) {}
    explicit PastTheOpening(Options options);
    PastTheOpening(const PastTheOpening&) = delete;

private:
    void Prepare() const;

    Options _options;
    Subscription _frameEnd;
    std::optional<Subscription> _start;
};
}
