// A group: a branch that fades, and takes touches or lets them through, as one.
#pragma once
#include "engine/scene/prefab.h"
#include "touches.h"

namespace Orvane::inline Engine {

class Group : public Component, public Touchable {
public:
    float alpha = 1;
    bool touchable = true;
    bool clips = false;  // nothing beyond its area is seen or touched
    FIELDS(alpha, touchable, clips)

    bool IsSolid() const override { return false; }
    bool Opens(Vec2 at) const override;

protected:
    void OnMade() override;
    void OnDraw(Painter& painter) override;
    void OnDrawAbove(Painter& painter) override;

private:
    bool _isApart = false;
};
}
