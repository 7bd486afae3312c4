// Prepares the save of a game that is being launched: its player has been through the opening, and no dialogue comes
// between him and what a test or a benchmark is about.
//
//   Program program({.date = FirstDate});
//   PastTheOpening past;
#pragma once
#include <set>

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"

namespace Orvane {

inline void HearAllDialogues(const std::set<int>& but = {}) {
    for (const DialogueSpecData& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        if (!but.contains(line.group)) PlayerDataController::Instance()->AddDialogueHistory(line.group);
}

class PastTheOpening {
public:
    struct Options {
        bool isBeginner = false;       // all dialogues are still to come, and training is to be opened by its mission
        std::set<int> dialogues = {};  // or only these are still to come
    };

    PastTheOpening() : PastTheOpening(Options{}) {}

    explicit PastTheOpening(Options options) : _options(std::move(options)) {
        _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] {
            if (auto game = MainController::Instance(); game && !_start)
                _start = game->OnGameInitialized.Subscribe([this] { Prepare(); });
        });
    }

    PastTheOpening(const PastTheOpening&) = delete;

private:
    void Prepare() const {
        auto player = PlayerDataController::Instance();
        if (std::exchange(player->GetGamePlayData().tutorialFinished, true) || _options.isBeginner) return;

        player->Option().reinforceOpened = true;
        HearAllDialogues(_options.dialogues);
    }

    Options _options;
    Subscription _frameEnd;
    std::optional<Subscription> _start;
};
}
