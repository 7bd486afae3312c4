// An orb of ice that drifts to where its upper side points, sprays shots all around, and bursts.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXFrozenOrb : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    void OnFrame() override;
    void AttackArrow(float rotate);
    void Burst();

    Ref<Entity> _entity;
    HitInfo _hitInfo;
    float _speed = 5;  // world units a second
    FIELDS(_speed)
};
}
