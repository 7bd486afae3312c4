// An enemy's hurricane: drifts to a place and stays there, striking once a second, for as long as that enemy is on the
// field.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXHurricane : public Component {
public:
    void Init(Entity& entity, Vec2 endPos);

private:
    void OnFrame() override;
    void Attack();

    Lease<Entity> _entity;
    float _atkDuration = 0;  // seconds since it last struck

    Ref<AttackCollider> _atkColl;
    FIELDS(_atkColl)
};
}
