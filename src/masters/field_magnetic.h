// The griffin's field: a wall of feathers that closes in around a safe circle. It hurts a hero who stays outside.
#pragma once
#include "battle/entity.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FieldMagnetic : public Component {
public:
    void Init(Entity& entity, float duration);  // seconds in which it closes; three later it is gone

private:
    void SetRadius(float radius);
    Routine Shrink(float duration);
    Routine Hurt();

    Lease<Entity> _entity;
    float _radius = 0;  // of the safe circle, world units

    Ref<EffectView> fxFeathers;
    FIELDS(fxFeathers)
};
}
