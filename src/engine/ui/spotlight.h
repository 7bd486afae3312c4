// The tutorial's spotlight: draws the branch in Touches::focus once more, so that it stands lit above the dimming.
// Its own children lie above that, and can be pressed during a focus.
//
//   <Backdrop style="dim"/>
//   <Spotlight> <Button name="_skip"/> </Spotlight>
#pragma once
#include "engine/scene/prefab.h"
#include "touches.h"

namespace Orvane::inline Engine {

class Spotlight : public Component, public Touchable {
public:
    FIELDS()

    bool IsSolid() const override { return false; }
    bool IgnoresFocus() const override { return true; }

protected:
    void OnDraw(Painter& painter) override;
};
}
