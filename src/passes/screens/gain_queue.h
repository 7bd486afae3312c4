// The place of the gauges of points. It lies over the hero's name and power, where no window has its title or its tabs,
// so that each gain is told at once, wherever the player is. They come one after the other.
#pragma once
#include <deque>

#include "core/mono_singleton.h"
#include "point_gauge.h"

namespace Orvane {

class GainQueue : public MonoSingleton<GainQueue>, public Touchable {
public:
    void Add(PointGauge::Gain gain);
    bool IsTaken() const { return _shown.gauge && _shown.gauge->GetNode().IsSwitchedOn(); }

    // A press in its first moment was meant for what lies below.
    bool Opens(Vec2 at) const override;
    bool IsSolid() const override { return false; }

private:
    void OnFrame() override;
    void PutBack();
    bool GivesWayTo(const PointGauge::Gain& next) const;
    void ShowNext();

    std::deque<PointGauge::Gain> _waiting;
    PointGauge::Gain _shown;
    double _shownAt = 0;  // on the player's clock

    FIELDS()
};
}
