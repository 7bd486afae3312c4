// The wave around the archer's drawn arrow. With the card twin it is thunder, which catches up a second later.
#pragma once
#include "battle/entity.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXChargeShot : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Routine Thunder(Lease<Entity> entity, HitInfo hitInfo);

    Ref<AttackCollider> _atkColl;
    Ref<EffectView> _thunder;
    FIELDS(_atkColl, _thunder)
};
}
