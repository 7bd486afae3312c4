// What the playtest's player knows of one subject of the game. Each subject has its lesson in a file of lessons/, and
// nothing else names it:
//
//   const Taught rebirth({
//       .ways = {{DialogType::DialogRebirth, {"buttonRebirthRoot"}}},
//       .habits = {{"is reborn", Urge::LastResort, 30, IsStuck, BeReborn}},
//   });
#pragma once
#include <map>
#include <string>
#include <vector>

#include "ui/dialog_type.h"

namespace Orvane {

class Chronicle;
class Player;

// Of the habits that are due, the first is followed. Those of bedtime come only at the end of a day's last visit.
enum class Urge { AtOnce, Fight, Claim, Grow, LastResort, Bedtime };

// Something that a patient player does now and then. It begins with no dialog open, and may leave some open.
struct Habit {
    std::string name;  // "the player …"
    Urge urge;
    double everySeconds;           // he thinks of it no more often
    bool (*isDue)(const Player&);  // may read the save and look at the screen
    void (*follow)(Player&);       // only touches and keys; throws when something cannot be pressed
    bool isGuided = false;         // a mission asks for it
};

struct Lesson {
    std::map<DialogType, std::vector<std::string>> ways;  // what is tapped, from the battle to that dialog
    std::map<DialogType, void (*)(Player&)> detours;      // to dialogs that take more than taps; for the tour
    std::map<DialogType, void (*)(Player&)> exits;        // for dialogs that are not left with the back key
    std::vector<Habit> habits;
    std::map<std::string, bool (*)(const Chronicle&)>
        milestones;  // the report has the minute in which each first holds
};

struct Taught {
    explicit Taught(Lesson lesson);
};

const Lesson& AllLessons();  // as one, the habits by their urge
}
