#include "view.h"
#include "canvas.h"
#include "engine/time/game_clock.h"

namespace Orvane::inline Engine {

void View::OnEnabled() { _isInWorld = dynamic_cast<World*>(CanvasOf(GetNode())); }

float View::Delta() const {
    auto& clock = GameClock::Get();
    return _isInWorld ? clock.Delta() : clock.RealDelta();
}

Affine View::FromPoints() const { return Affine::Of({}, 0, Vec2{1, 1} / PointsPerUnit()); }

Affine View::FromPointsOfCanvas() const { return GetNode().WorldPlace().Inverse() * FromPoints(); }

Vec2 View::PlaceOnCanvas() const { return GetNode().WorldPosition() * PointsPerUnit(); }
}
