// The rogue's great ability: poison swells for a second, then bursts all around.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXPoisonExplo : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Routine ProcessCollider(Lease<Entity> entity, HitInfo hitInfo);

    Ref<Node> _goFxBoom;
    FIELDS(_goFxBoom)
};
}
