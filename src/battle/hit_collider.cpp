#include "hit_collider.h"

#include "entity.h"

namespace Orvane {
COMPONENT(HitCollider)

void HitCollider::Init(Entity& entity) {
    _entity = entity;
    SetLayer(BodyLayer(entity._teamType));
}
}
