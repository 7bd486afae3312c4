// The invisible wall around the battlefield. Whoever walks or is thrown against it stops there.
#pragma once
#include "engine/base/geometry.h"

namespace Orvane::Wall {

constexpr Vec2 Corner{33, 11};  // the field reaches so far from its middle, world units

// Where a step ends. Whoever stands outside, as a monster that has just risen may, can come in but go no further out.
inline Vec2 Stop(Vec2 from, Vec2 to) {
    for (Axis axis : {Axis::X, Axis::Y})
        to[axis] = std::clamp(to[axis], std::min(from[axis], -Corner[axis]), std::max(from[axis], Corner[axis]));
    return to;
}
}
