#include "scenery.h"

#include "engine/ui/graphics.h"

namespace Orvane {

void Scenery::DrawStill(Painter& painter, int& painting, Cover cover, const std::function<void()>& paint) {
    const Pictures& pictures = Graphics::Get().pictures;
    int standIns = pictures.StandIns();
    painter.DrawStill(painting, cover, paint);
    if (pictures.StandIns() != standIns) painting = 0;
}

Rect Scenery::ViewOf(const Painter& painter) { return painter.now.place.Inverse().Bounds(painter.now.clip); }

Color Scenery::ColorAt(const std::vector<Color>& colors, float share) {
    size_t last = colors.size() - 1;
    float place = std::clamp(share, 0.f, 1.f) * float(last);
    size_t before = size_t(place);
    return Lerp(colors.at(before), colors.at(std::min(before + 1, last)), place - float(before));
}

float Scenery::Noise(Vec2 at) const {
    Vec2 cell{std::floor(at.x), std::floor(at.y)};
    auto knot = [&](int right, int up) {
        uint64_t column = uint16_t(int(cell.x) + right);
        uint64_t row = uint16_t(int(cell.y) + up);
        return Random(uint64_t(seed) << 32 | column << 16 | row).Unit();
    };
    auto smooth = [](float share) { return share * share * (3 - 2 * share); };

    float across = smooth(at.x - cell.x);
    return Lerp(Lerp(knot(0, 0), knot(1, 0), across), Lerp(knot(0, 1), knot(1, 1), across), smooth(at.y - cell.y));
}
}
