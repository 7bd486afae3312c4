#include "past_the_opening.h"

#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"

namespace Orvane {

void HearAllDialogues(const std::set<int>& but) {
    for (const DialogueSpecData& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        if (!but.contains(line.group)) PlayerDataController::Instance()->AddDialogueHistory(line.group);
}

PastTheOpening::PastTheOpening(Options options) : _options(std::move(options)) {
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] {
        if (auto game = MainController::Instance(); game && !_start)
            _start = game->OnGameInitialized.Subscribe([this] { Prepare(); });
    });
}

void PastTheOpening::Prepare() const {
    auto player = PlayerDataController::Instance();
    if (std::exchange(player->GetGamePlayData().tutorialFinished, true) || _options.isBeginner) return;

    player->Option().reinforceOpened = true;
    HearAllDialogues(_options.dialogues);
}
}
