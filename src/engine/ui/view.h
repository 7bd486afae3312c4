// The base of components that are drawn in the world as well as on a screen, in canvas points: in the world 96 of them
// are one unit. There it moves with the battle's clock, on a screen with the player's.
#pragma once
#include "engine/drawing/painter.h"
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class View : public Component {
protected:
    void OnEnabled() override;

    float PointsPerUnit() const { return _isInWorld ? UnitsPerWorldUnit : 1; }
    float Delta() const;  // seconds of this frame
    // From points to the units around this node, and around the canvas on which it moves.
    Affine FromPoints() const;
    Affine FromPointsOfCanvas() const;
    Vec2 PlaceOnCanvas() const;  // points

private:
    bool _isInWorld = false;
};
}
