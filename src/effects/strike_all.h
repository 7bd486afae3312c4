// One pass of an effect over its own circle: all who live in it take the same hit.
#pragma once
#include "battle/entity.h"

namespace Orvane {

inline void StrikeAll(const AttackCollider& circle, HitInfo& hit) {
    for (const Lease<Entity>& unit : circle.GetEntityList())
        if (unit && !unit->IsDeath()) unit->BeHit(hit);
}
}
