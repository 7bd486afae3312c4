// The orb of the energy element: a projectile that hops from enemy to enemy, and after its last hop flies on.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXSSSEnergy : public Component {
public:
    void Init(Entity& ghostEntity, HitInfo hitInfo, int iter);  // so many hops, from the hero on
    void Stop() { enabled.StopAll(); }

private:
    Routine PingPongEmissive(int iter);
    Entity* SearchTarget(const Lease<Entity>& exceptTarget) const;
    void ArrowToRandomTarget(Vec2 from, Vec2 to);

    Ref<Entity> _ghostEntity;  // the hero
    HitInfo _hitInfo;
    Tween _pulse;
    FIELDS()
};
}
