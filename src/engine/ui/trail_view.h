// A trail behind its node, as long as `isOn`. Each time it is shown it begins anew, so a pooled arrow draws no line
// from where it was used before.
#pragma once
#include "engine/drawing/trail.h"
#include "view.h"

namespace Orvane::inline Engine {

class TrailView : public View, public Trail {
public:
    FIELDS(lifetime, widths, colors, light, step, isOn)

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDraw(Painter& painter) override;
};
}
