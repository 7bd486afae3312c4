#include "gauge.h"
#include "canvas.h"

namespace Orvane::inline Engine {

COMPONENT(Gauge)

void Gauge::SetValue(float to) {
    Tweens::Get().KillAllOf(*this);
    Show(to);
}

Tween Gauge::SetValue(float to, float seconds) {
    Tweens::Get().KillAllOf(*this);
    return Animate(value, to, seconds, [this](float now) { Show(now); }).Of(*this);
}

void Gauge::Show(float to) {
    value = std::clamp(to, 0.f, 1.f);
    Rect room = GetNode().Area();
    float width = least + (room.w - least) * value;
    if (way == GaugeWay::Fill)
        _bar->SetFill(value);
    else
        _bar->GetNode().EditPlacement([&](Placement& place) { place.size.x = width; });
    _bar->GetNode().SetActive(value > 0 || least > 0);
    if (_handle) _handle->GetNode().SetPosition({room.x + room.w * value, _handle->GetNode().Position().y});
}

void Gauge::Follow(Vec2 at) {
    Rect room = AreaOnScreen(GetNode());
    SetValue((at.x - room.x) / room.w);
    onChanged.Raise(value);
}
}
