// Directions as angles: degrees, counter-clockwise, 0 points up.
#pragma once
#include "engine/base/geometry.h"

namespace Orvane::Utils {

inline float GetNormalizedAngle(float angle) {  // 0 to 360, and 360 stays
    while (angle < 0) angle += 360;
    while (angle > 360) angle -= 360;
    return angle;
}
// The turn that points an object's upper side from one place to the other.
inline float GetZangleFromTwoPosition(Vec2 from, Vec2 to) { return GetNormalizedAngle((to - from).Angle() - 90); }
inline Vec2 Rotate2D(Vec2 vector, float radians) { return vector.Rotated(radians * DegreesPerRadian); }
}
