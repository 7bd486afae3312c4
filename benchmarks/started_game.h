// The real game in its real scene, played until its first stage runs.
#pragma once
#include "core/app/program.h"
#include "engine/ui/graphics.h"
#include "stage/orv_game.h"
#include "support/past_the_opening.h"

namespace Orvane {

inline const Screen::Options window{.width = 540, .height = 960, .offscreen = true};

struct StartedGame : Program {
    explicit StartedGame(std::optional<Screen::Options> screen = {}) : Program({.date = FirstDate, .screen = screen}) {
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) Frame();
    }

    static void Frame() { GameLoop::Get().Frame(GameLoop::FrameLength); }

    // Until the renderer has finished.
    static void Draw() {
        Application::Get().DrawPicture();
        SDL_Rect pixel{0, 0, 1, 1};
        uint32_t color;
        SDL_RenderReadPixels(Graphics::Get().GetScreen().Renderer(), &pixel, SDL_PIXELFORMAT_ARGB8888, &color, 4);
    }
};
}
