// The books of a game: in every frame they compare what the player has got with what he has done for it.
#pragma once
#include <fmt/core.h>

#include <optional>
#include <set>
#include <string>

#include "battle/stage_type.h"
#include "engine/base/json.h"
#include "engine/time/event.h"

namespace Orvane {

class Books {
public:
    void Open();                    // for the game that has just been launched
    std::set<std::string> Close();  // all faults; when everything has been answered

private:
    struct Page {
        uint64_t stage = 0, best = 0;
        eStageType kind{};
        bool isPlaying = false, isChanging = false, isRush = false;
        int tokens = 0;   // for the side dungeons
        int rewards = 0;  // that were paid for their end
        int charges = 0;  // for rushes
    };

    void OnFrame();
    void CheckTimeAway();
    void CheckOfflineRewards();
    void CheckStage(const Page& before, const Page& now);
    void CheckDungeons(const Page& before, const Page& now);

    template <class... Args> void Note(fmt::format_string<Args...> fault, Args&&... args) {
        _faults.insert(fmt::format(fault, std::forward<Args>(args)...));
    }

    std::optional<Page> _last;         // of this launch
    std::optional<uint64_t> _cleared;  // the stage that was won in this frame
    int _offlineRewards = 0;           // that were paid in this frame
    bool _isOwedForAbsence = false;
    int _tokens = 0;  // that were spent, while no entry has come of them yet
    int _wins = 0;    // in side dungeons, whose reward is still owed
    DateTime _lastSeen;
    std::set<std::string> _faults;
    Subscription _frameEnd;
    std::vector<Subscription> _events;
};
}
