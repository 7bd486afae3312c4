// What sets the steps of the tutorial apart: when each is due, what it does beside its lines, what it reports. Each has
// one row for all of this, and one that only talks has none.
#pragma once
#include <array>
#include <map>
#include <span>
#include <vector>

#include "data/tables/dialogues.h"
#include "engine/time/event.h"

namespace Orvane {

enum class TATutorialType;

struct TutorialStep {
    static std::span<const TutorialStep> All();  // the rows
    static const TutorialStep& Of(int number);

    // What cannot be done, or has been done by now, is not taught.
    bool IsDue() const { return isTrue() && !isDone(); }

    enum Kind {
        Lesson,
        News,         // what has just happened, while he still wonders at it
        AfterReward,  // goes on where that ends
        Reminder,     // said after defeats, for who follows only the guide, until something is spent or put on
    };

    // From when on it counts as heard
    enum Heard {
        AtClick,  // on the key at which it ends, also if it has not begun; else at its end
        AtEnd,
        AtDeed,  // which enters it into the save's history itself
    };

    int number = 0;
    Kind kind = Lesson;
    Heard heard = AtClick;
    bool isOwed = false;                      // the save alone shows that it is due, so each start asks for it
    Event<>& (*comesWith)() = nullptr;        // asks for it, beside its trigger
    bool (*isTrue)() = [] { return true; };   // else it is dropped
    bool (*isDone)() = [] { return false; };  // by himself: then it counts as heard
    void (*gift)() = [] {};                   // comes with its first line, or with the click of who is quicker
    std::map<int, void (*)()> atLine;         // from 0, or DialogueEvent::AfterLastLine
    std::vector<TATutorialType> milestones;   // at its end
};

// Said again after defeats, one at a time, while they are true.
constexpr std::array RemindersInTurn = {Dialogue::GoldToTrain, Dialogue::MoreGear, Dialogue::MoreGold,
                                        Dialogue::MorePoints,  Dialogue::MoreGold, Dialogue::MoreDraws};

bool HasBowToPutOn();  // in the bag, while the second hand is empty
}
