// One frame's flight of a thing, to where its upper side points.
#pragma once
#include "engine/scene/node.h"
#include "engine/time/game_clock.h"

namespace Orvane {

inline void FlyAhead(Node& node, float speed) {
    node.SetPosition(node.Position() + Vec2{0, speed * GameClock::Get().Delta()}.Rotated(node.Rotation()));
}
}
