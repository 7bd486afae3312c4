// The mouse cursor: a hand over what can be pressed, a bar over a text field, else the arrow.
#pragma once
#include <SDL2/SDL.h>

#include <map>

#include "engine/base/geometry.h"

namespace Orvane::inline Engine {

class MouseCursor {
public:
    MouseCursor() = default;
    ~MouseCursor();
    MouseCursor(const MouseCursor&) = delete;

    void Update(double now);  // seconds; screens also change under a mouse that lies still
    static SDL_SystemCursor ShapeAt(Vec2 place);

private:
    std::map<SDL_SystemCursor, SDL_Cursor*> _cursors;
    SDL_SystemCursor _shape = SDL_SYSTEM_CURSOR_ARROW;
    double _lastLook = 0;
    Vec2 _lookedAt;
};
}
