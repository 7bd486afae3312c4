// A ring that draws the enemies in, and hits each of them once.
#pragma once
#include "fx_ring.h"

namespace Orvane {

class FXAbility : public FXRing {
public:
    void Init(Entity& entity, Vec2 size, HitInfo hitInfo);

private:
    void OnFrame() override;

    HitInfo _hitInfo;
    std::vector<Lease<Entity>> _hitEntityList;
    FIELDS_OF(FXRing)
};
}
