// A unit's body: the trigger circle that the other side's attacks meet. It lies at the unit's centre.
#pragma once
#include "engine/triggers/circle.h"

namespace Orvane {

class Entity;

class HitCollider : public Circle {
public:
    void Init(Entity& entity);

    Ref<Entity> _entity;
    FIELDS_OF(Circle)
};
}
