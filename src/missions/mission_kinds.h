// The kinds of guide missions: what each reads of the game, when it reads again, and the way to where it is done.
#pragma once
#include "engine/time/event.h"

namespace Orvane {

struct MissionSpecData;

struct MissionGoal {
    std::function<int64_t()> value;
    int64_t target = 0;
    Event<>* refresh = nullptr;                       // after which the value may be another
    std::vector<std::pair<std::string, bool>> words;  // for the places of its description; true: a text key
    Event<>* alsoRefresh = nullptr;
};

using GuideRoute = std::vector<std::string>;  // keys of the Navigator

struct MissionKind {
    std::string_view key;  // object_key of the table, and the text key of the description
    MissionGoal (*goal)(const MissionSpecData&);
    GuideRoute (*route)(const MissionSpecData&) = nullptr;  // none: it is done in the battle, by itself
    bool (*clearWay)(const MissionSpecData&) = nullptr;     // false: it leads nowhere now, and the player hears why
    void (*reset)(const MissionSpecData&) = nullptr;        // of a counter, when the step is reached
};

const MissionKind* FindMissionKind(std::string_view key);
}
