#include "circle.h"

namespace Orvane::inline Engine {

COMPONENT(Circle)

void Circle::OnEnabled() {
    _isNew = true;
    Triggers::Get()._circles[layer].push_back(this);
}
void Circle::OnDisabled() {
    std::erase(Triggers::Get()._circles[layer], this);
    for (Circle* other : _inside) std::erase(other->_inside, this);
    _inside.clear();
}

void Triggers::Step() {
    for (int layer = 0; layer < LayerCount; ++layer) {
        auto& samples = _samples[layer];
        samples.clear();
        for (Circle* circle : _circles[layer]) {
            Affine place = circle->GetNode().WorldPlace();
            Vec2 at = place * circle->offset, way = circle->_isNew ? Vec2{} : at - circle->_last;
            if (way.SquaredLength() > LongestWay * LongestWay) way = {};
            float radius = circle->radius * Vec2{place.a, place.b}.Length();
            samples.push_back({at, way, radius, radius + way.Length(), circle});
            circle->_last = at;
            circle->_isNew = false;
        }
    }
    for (auto [attacking, attacked] : _meetings)
        for (auto& sample : _samples[attacking]) Meet(sample, _samples[attacked]);

    // Handlers may switch circles on and off, or ask for another step's worth of changes.
    auto changes = std::exchange(_changes, {});
    for (auto& [attacking, attacked, enters] : changes) {
        if (!attacking || !attacked || !attacking->IsActive() || !attacked->IsActive()) continue;
        (enters ? attacking->onEnter : attacking->onLeave).Raise(*attacked);
        if (attacking && attacked) (enters ? attacked->onEnter : attacked->onLeave).Raise(*attacking);
    }
    changes.clear();
    if (_changes.empty()) _changes.swap(changes);  // keeps its room
}

void Triggers::Meet(const Sample& attacking, const std::vector<Sample>& attacked) {
    auto& inside = attacking.circle->_inside;
    for (const Sample& body : attacked) {
        Vec2 apart = body.at - attacking.at;
        float reach = attacking.reach + body.reach;
        bool far = apart.SquaredLength() > reach * reach;
        if (far && inside.empty()) continue;  // most pairs end here
        bool touches = false;
        if (!far) {
            // The nearest that they came to each other: `back` of the way ago.
            Vec2 way = body.way - attacking.way;
            float touch = attacking.radius + body.radius, length = way.SquaredLength();
            float back = length > 0 ? std::clamp(Dot(apart, way) / length, 0.f, 1.f) : 0;
            touches = (apart - way * back).SquaredLength() <= touch * touch;
        }
        auto known = std::find(inside.begin(), inside.end(), body.circle);
        if (touches == (known != inside.end())) continue;
        if (touches) {
            inside.push_back(body.circle);
            body.circle->_inside.push_back(attacking.circle);
        } else {
            inside.erase(known);
            std::erase(body.circle->_inside, attacking.circle);
        }
        _changes.push_back({attacking.circle, body.circle, touches});
    }
}
}
