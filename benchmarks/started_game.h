// The real game in its real scene, played until its first stage runs.
#pragma once
#include "bare_call.h"
#include "core/app/program.h"
#include "core/app/scratch_folder.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/ui/graphics.h"
#include "stage/orv_game.h"
#include "support/past_the_opening.h"
#include "ui/dialog_manager.h"

namespace Orvane {

inline const Screen::Options window{.width = 540, .height = 960, .offscreen = true};

// A new player's, which goes with this object.
struct EmptyFolder : ScratchFolder {
    EmptyFolder() : ScratchFolder("/nonexistent") {}
};

struct StartedGame : Program {
    explicit StartedGame(std::optional<Screen::Options> screen = {})
        : Program({.date = FirstDate, .screen = DrawnOnThisThread(screen)}) {
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) Frame();
    }

    // So that the time of this thread counts the work of a software renderer too.
    static std::optional<Screen::Options> DrawnOnThisThread(std::optional<Screen::Options> screen) {
        if (screen) setenv("LP_NUM_THREADS", "0", /*overwrite=*/true);
        return screen;
    }

    static void Frame() { GameLoop::Get().Frame(GameLoop::FrameLength); }

    // A save that has become a veteran's is greeted with offers, which would cover the fight.
    static void DeclineOffers() {
        if (DialogManager::IsAnyOpened()) DialogManager::Instance()->CloseAll();
    }

    // Else the idle screen comes after a minute without a touch.
    static void StayAwake() { PlayerDataController::Instance()->Option().lowPowerMode = false; }

    // Until the renderer has finished: without a graphics card it falls behind, and one frame would wait for many.
    static void Draw() {
        Application::Get().DrawPicture();
        AwaitRenderer(Graphics::Get().GetScreen());
    }
};
}
