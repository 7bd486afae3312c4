// The camera: an orthographic view of the world, which says where each of its places lies on the canvas.
//
// Its view is the standard canvas, also in a wider window, so that "in view" means the same for everybody.
#pragma once
#include "screen.h"

namespace Orvane::inline Engine {

class Camera {
public:
    static constexpr float StandardSize = Screen::Canvas.h / UnitsPerWorldUnit / 2;

    Vec2 position;              // world units
    float size = StandardSize;  // half the height that it sees, world units
    Vec2 shake;                 // added to the position, and not part of where it stands

    float Scale() const { return UnitsPerWorldUnit * StandardSize / size; }  // canvas units per world unit
    Affine Place() const;  // from the world to the canvas: what a painter needs
    Rect View() const;     // what the standard canvas shows, world units

    Vec2 ToCanvas(Vec2 world) const { return Place() * world; }
    Vec2 ToWorld(Vec2 canvas) const { return Place().Inverse() * canvas; }
    // (0, 0) is the lower left corner of the view, (1, 1) the upper right one.
    Vec2 ToViewport(Vec2 world) const;
    Vec2 FromViewport(Vec2 viewport) const;
};
}
