// The patient player: follows the habits that the lessons have taught him, and gets out of every dialog that comes.
#pragma once
#include "chronicle.h"
#include "core/weapon_class.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/scroll_area.h"
#include "lesson.h"
#include "support/game_driver.h"

namespace Orvane {

class DialogModel;

class Player : public GameDriver {
public:
    static constexpr double Patience = 5;  // seconds

    struct Runs {
        int begun = 0, won = 0;
        FIELDS(begun, won)
    };

    explicit Player(const Chronicle& chronicle) : chronicle(chronicle) {}

    void TakeTurn();  // follows one habit, or watches for a moment
    void EndDay();

    // What habits are made of. A dialog that comes in between is dealt with first.
    void Tap(std::string_view path, size_t place = 0);  // waits until a finger gets to it; `place` among those shown
    void GoTo(DialogType type);                         // by its way
    void LeaveDialogs();
    static void ClickCell(CellList& list, int place);
    static void RollTo(ScrollArea& list, float offset);  // with the wheel, until that much lies before its window
    static void Await(const std::string& complaint, const std::function<bool()>& holds, double seconds = Patience);
    static bool CanTap(std::string_view path, size_t place = 0);  // now, and it does not look grey

    const Chronicle& chronicle;
    std::map<std::string, Runs> runs;               // through each level of the side dungeons
    std::map<int, int64_t> powerAtFloor;            // with which he has last tried each floor of the tower
    std::map<eWeaponClass, int64_t> powerAtMaster;  // with which he has last lost to each
    uint64_t bestAtLastRebirth = 0;                 // stage
    double lastRebirthAt = 0;                       // second of play
    bool isGuideOnly = false;                       // fights, listens to dialogues, does the missions, and nothing else
    bool overlooksAbilityDamage = false;
    bool isExcused = false;       // somebody else is at the keys too, so what fails him is no error
    std::optional<int> tapsLeft;  // until that one takes over: the last throws

private:
    struct Memory {
        double nextThought = 0;  // seconds of play
        int failures = 0;        // in a row
    };

    std::vector<std::reference_wrapper<const Habit>> HabitsInTurn();
    void Try(const std::string& what, const std::function<void()>& deed);
    void CountTap();
    void Leave(DialogModel& dialog);

    std::map<std::string, Memory> _memories;  // by deed
};
}
