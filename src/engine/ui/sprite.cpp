#include "sprite.h"
#include <cmath>
#include "graphics.h"

namespace Orvane::inline Engine {

COMPONENT(Sprite)

Picture* Sprite::Find() {
    if (!picture.empty() && (!_picture || _picture->Name() != picture))
        _picture = &Graphics::Get().pictures.Find(picture);
    return picture.empty() ? nullptr : _picture;
}

Vec2 Sprite::Size() {
    if (size != Vec2{}) return size;
    Picture* shown = Find();
    return shown ? shown->Size() / PointsPerUnit() : Vec2{};
}

void Sprite::OnFrame() {
    _scrolled += scroll * Delta();
    _scrolled = {std::fmod(_scrolled.x, 1.f), std::fmod(_scrolled.y, 1.f)};
}

void Sprite::OnDraw(Painter& painter) {
    Vec2 points = Size() * PointsPerUnit();
    Rect to{-points.x * pivot.x, -points.y * pivot.y, points.x, points.y};
    if (color.a <= 0 || to.IsEmpty()) return;
    auto kept = painter.Keep();
    painter.now.place = painter.now.place * FromPoints() * Affine::Of({}, 0, {mirrored ? -1.f : 1.f, 1});
    painter.now.light = light;
    Picture* shown = Find();
    if (!shown) return painter.Fill(to, color);
    Vec2 natural = shown->Size(), repeated = tile * PointsPerUnit();
    auto drawn = [&](float width) {
        return Graphics::Get().pictures.At(*shown, width, grey ? Look::Grey : Look::Plain);
    };
    if (slice.size() == 4)
        painter.DrawSliced(drawn(natural.x), natural, {slice[0], slice[1], slice[2], slice[3]}, to, color);
    else if (repeated.x > 0)
        painter.DrawTiled(drawn(repeated.x), repeated, _scrolled, to, color);
    else
        painter.Draw(drawn(points.x), to, color);
}
}
