#include "trail.h"
#include "gradient.h"

namespace Orvane::inline Engine {

void Trail::MoveTo(Vec2 place) {
    if (!isOn) return;
    // The newest point goes along until it is a step away from the one before.
    if (_points.size() > 1 && Distance(_points[_points.size() - 2].at, place) < step)
        _points.back() = {place, 0};
    else
        _points.push_back({place, 0});
}

void Trail::Advance(float seconds) {
    for (auto& point : _points) point.age += seconds;
    std::erase_if(_points, [&](const Point& point) { return point.age >= lifetime; });
}

void Trail::Draw(Painter& painter) {
    if (IsEmpty()) return;
    _corners.clear();
    _triangles.clear();
    for (size_t i = 0; i < _points.size(); ++i) {
        Vec2 before = _points[i ? i - 1 : 0].at, after = _points[std::min(i + 1, _points.size() - 1)].at;
        float back = _points[i].age / lifetime;
        Vec2 side = (after - before).Normalized().Rotated(90) * (SampleGradient(widths, back) / 2);
        Color color = SampleGradient(colors, back);
        int corner = int(_corners.size());
        _corners.push_back({_points[i].at + side, color});
        _corners.push_back({_points[i].at - side, color});
        if (i)
            for (int other : {-2, -1, 0, 0, -1, 1}) _triangles.push_back(corner + other);
    }
    auto kept = painter.Keep();
    painter.now.light = light;
    painter.DrawTriangles(_corners, _triangles);
}
}
