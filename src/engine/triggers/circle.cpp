#include "circle.h"

namespace Orvane::inline Engine {

COMPONENT(Circle)

void Circle::SetLayer(int to) {
    if (to == layer) return;
    if (IsActive()) Leave();
    layer = to;
    if (IsActive()) Join();
}

void Circle::OnEnabled() { Join(); }

void Circle::OnDisabled() { Leave(); }

void Circle::Join() {
    _isNew = true;
    Triggers::Get()._circles.at(layer).push_back(this);
}

void Circle::Leave() {
    std::erase(Triggers::Get()._circles.at(layer), this);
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
            samples.push_back({at, way, radius, radius + way.Length(), circle, int(samples.size())});
            circle->_last = at;
            circle->_isNew = false;
        }
    }
    for (auto [attacking, attacked] : _meetings) {
        _fromLeft = _samples[attacked];
        std::ranges::sort(_fromLeft, {}, [](const Sample& body) { return body.at.x; });
        float widest = 0;
        for (auto& body : _fromLeft) widest = std::max(widest, body.reach);
        for (auto& sample : _samples[attacking]) Meet(sample, attacked, widest);
    }

    // Handlers may switch circles on and off, or ask for another step's worth of changes.
    auto changes = std::exchange(_changes, {});
    for (auto& [attacking, attacked, enters] : changes) {
        if (!attacking || !attacked || !attacking->IsActive() || !attacked->IsActive()) continue;
        if (attacking->_isNew || attacked->_isNew) continue;  // switched on anew, or moved to another layer

        (enters ? attacking->onEnter : attacking->onLeave).Raise(*attacked);
        if (attacking && attacked) (enters ? attacked->onEnter : attacked->onLeave).Raise(*attacking);
    }
    changes.clear();
    if (_changes.empty()) _changes.swap(changes);  // keeps its room
}

bool Triggers::Sample::Touches(const Sample& other) const {
    Vec2 apart = other.at - at;
    float far = reach + other.reach;
    if (apart.SquaredLength() > far * far) return false;
    // The nearest that they came to each other: `back` of the way ago.
    Vec2 ways = other.way - way;
    float touch = radius + other.radius, length = ways.SquaredLength();
    float back = length > 0 ? std::clamp(Dot(apart, ways) / length, 0.f, 1.f) : 0;
    return (apart - ways * back).SquaredLength() <= touch * touch;
}

void Triggers::Meet(const Sample& attacking, int layer, float widest) {
    float far = attacking.reach + widest, left = attacking.at.x - far, right = attacking.at.x + far;
    _touched.clear();
    auto body = std::ranges::lower_bound(_fromLeft, left, {}, [](const Sample& one) { return one.at.x; });
    for (; body != _fromLeft.end() && body->at.x <= right; ++body)
        if (attacking.Touches(*body)) _touched.push_back(&*body);
    std::ranges::sort(_touched, {}, &Sample::place);

    auto& inside = attacking.circle->_inside;
    for (size_t i = 0; i < inside.size();) {
        Circle* known = inside[i];
        if (known->layer != layer || std::ranges::find(_touched, known, &Sample::circle) != _touched.end()) {
            ++i;
            continue;
        }
        inside.erase(inside.begin() + int(i));
        std::erase(known->_inside, attacking.circle);
        _changes.push_back({attacking.circle, known, false});
    }
    for (auto* touched : _touched) {
        if (std::ranges::find(inside, touched->circle) != inside.end()) continue;
        inside.push_back(touched->circle);
        touched->circle->_inside.push_back(attacking.circle);
        _changes.push_back({attacking.circle, touched->circle, true});
    }
}
}
