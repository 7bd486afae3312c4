#include "camera.h"

namespace Orvane::inline Engine {

Affine Camera::Place() const {
    float scale = Scale();
    return Affine::Of(-(position + shake) * scale, 0, {scale, scale});
}

Rect Camera::View() const { return Rect::Around(position + shake, Screen::Canvas.Size() / Scale()); }

Vec2 Camera::ToViewport(Vec2 world) const {
    Rect view = View();
    return {(world.x - view.x) / view.w, (world.y - view.y) / view.h};
}

Vec2 Camera::FromViewport(Vec2 viewport) const {
    Rect view = View();
    return {view.x + viewport.x * view.w, view.y + viewport.y * view.h};
}
}
