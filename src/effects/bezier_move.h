// A bent way from one point to another, for MoveAlong.
#pragma once
#include "engine/ui/motions.h"

namespace Orvane::BezierMove {

// Its middle lies a tenth to a fifth of its length to one side, by chance.
std::vector<Curve> GetPath(Vec2 start, Vec2 end);
}
