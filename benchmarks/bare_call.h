// What a picture costs at the least: one bare call of the graphics library with the same triangles.
#pragma once
#include "engine/drawing/painter.h"

namespace Orvane {

// The library works behind our back until somebody asks for a pixel.
inline void AwaitRenderer(const Screen& screen) {
    SDL_Rect pixel{0, 0, 1, 1};
    uint32_t color;
    SDL_RenderReadPixels(screen.Renderer(), &pixel, SDL_PIXELFORMAT_ARGB8888, &color, 4);
}

inline void DrawBare(Screen& screen, const Pages& pages, const Painter::Recording& triangles) {
    screen.Begin();
    SDL_RenderGeometry(screen.Renderer(), pages.At(0), triangles.corners.data(), int(triangles.corners.size()),
                       triangles.indices.data(), int(triangles.indices.size()));
    AwaitRenderer(screen);
}
}
