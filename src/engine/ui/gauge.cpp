#include "gauge.h"
#include <cmath>
#include "canvas.h"
#include "engine/base/log.h"

namespace Orvane::inline Engine {

COMPONENT(Gauge)

static float Share(float value) { return std::isnan(value) ? 0 : std::clamp(value, 0.f, 1.f); }

void Gauge::OnMade() {
    if (way == GaugeWay::Fill && _bar && !_bar->slice.empty())
        LogError("{}: a sliced bar cannot be filled; let it grow by its width", GetNode().name);
}

void Gauge::SetValue(float to) {
    Tweens::Get().KillAllOf(*this);
    Show(to);
}

Tween Gauge::SetValue(float to, float seconds) {
    Tweens::Get().KillAllOf(*this);
    return Animate(value, Share(to), seconds, [this](float now) { Show(now); }).Of(*this);
}

void Gauge::Show(float to) {
    value = Share(to);
    if (way == GaugeWay::Fill) {
        _bar->SetFill(value);
    } else {
        // By its anchors, so that it stays right when the gauge gets another width.
        _bar->GetNode().EditPlacement([&](Placement& place) {
            place.anchorMin.x = 0;
            place.anchorMax.x = value;
            place.size.x = least * (1 - value);
        });
    }
    _bar->GetNode().SetActive(value > 0 || least > 0);

    if (!_handle) return;
    Rect room = GetNode().Area();
    _handle->GetNode().SetPosition({room.x + room.w * value, _handle->GetNode().Position().y});
}

void Gauge::Follow(Vec2 at) {
    Rect room = AreaOnScreen(GetNode());
    SetValue((at.x - room.x) / room.w);
    onChanged.Raise(value);
}
}
