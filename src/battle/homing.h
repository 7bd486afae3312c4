// Homing flight, straight or in a curl with the upper side ahead.
#pragma once
#include "core/angles.h"
#include "engine/scene/node.h"
#include "engine/time/game_clock.h"

namespace Orvane {

// So far towards the goal, and never past it.
inline Vec2 Approach(Vec2 from, Vec2 goal, float way) {
    float distance = Distance(from, goal);
    return distance <= way ? goal : from + (goal - from) * (way / distance);
}

// One frame: ahead at `speed`, and the shorter way round towards the goal at `turning` degrees a second.
inline void CurlTowards(Node& node, Vec2 goal, float speed, float turning) {
    float seconds = GameClock::Get().Delta();
    Vec2 place = node.WorldPosition();
    node.SetWorldPosition(place + Vec2{0, speed * seconds}.Rotated(node.Rotation()));
    if (turning <= 0) return;

    float off = std::remainder(Utils::GetZangleFromTwoPosition(place, goal) - node.Rotation(), 360.f);
    node.SetRotation(node.Rotation() + std::clamp(off, -turning * seconds, turning * seconds));
}
}
