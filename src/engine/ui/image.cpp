#include "image.h"
#include <cmath>
#include "engine/time/game_clock.h"
#include "graphics.h"

namespace Orvane::inline Engine {

COMPONENT(Image)

// A small picture in an enlarged node is made larger too. In steps, or one that pops would be made anew and anew.
static float WidthAsSeen(const Painter& painter, float width) {
    constexpr float step = .5f, mostEnlargement = 3, widestSmall = 256;
    if (width > widestSmall) return width;

    float enlargement = std::hypot(painter.now.place.a, painter.now.place.b);
    return width * std::clamp(std::round(enlargement / step) * step, 1.f, mostEnlargement);
}

// Of a tile, so far as it has moved on. A game that is open for weeks has moved it by millions.
static Vec2 Scrolled(Vec2 tilesASecond) {
    double now = GameClock::Get().RealNow();
    return {float(std::fmod(tilesASecond.x * now, 1)), float(std::fmod(tilesASecond.y * now, 1))};
}

void Image::OnMade() {
    GetNode().GetBox().Show(this);
    SetPicture(picture);
}

void Image::SetPicture(const std::string& address) {
    if (_picture && address == picture) return;
    picture = address;
    _picture = address.empty() ? nullptr : &Graphics::Get().pictures.Find(address);
    GetNode().GetBox().Mark();
}

Vec2 Image::NaturalSize() const { return _picture ? _picture->Size() : Vec2{}; }

void Image::SetNaturalSize() {
    GetNode().EditPlacement([&](Placement& place) { place.size = NaturalSize(); });
}

float Image::Wish(Axis axis, float) { return NaturalSize()[axis]; }

void Image::DrawIn(Painter& painter, Rect to) {
    if (color.a <= 0 || to.IsEmpty()) return;
    if (!_picture) return painter.Fill(to, color);
    Vec2 natural = _picture->Size();
    if (keepAspect) {
        float scale = std::min(to.w / natural.x, to.h / natural.y);
        to = Rect::Around(to.Centre(), natural * scale);
    }
    Look look = grey ? Look::Grey : Look::Plain;
    auto& pictures = Graphics::Get().pictures;
    if (slice.size() == 4)
        painter.DrawSliced(pictures.At(*_picture, natural.x, look), natural, {slice[0], slice[1], slice[2], slice[3]},
                           to, color);
    else if (tile.x > 0)
        painter.DrawTiled(pictures.At(*_picture, tile.x, look), tile, Scrolled(scroll), to, color);
    else if (fill < 1)
        painter.DrawFilled(pictures.At(*_picture, to.w, look), fillFrom, fill, to, color);
    else
        painter.Draw(pictures.At(*_picture, WidthAsSeen(painter, to.w), look), to, color);
}
}
