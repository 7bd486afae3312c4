// A falling stone, which the cow's stomp has shaken loose: a warning, the fall, and one blow on all who stand there.
#pragma once
#include "battle/entity.h"
#include "enemies/warning_mark.h"

namespace Orvane {

class Collapse : public Component {
public:
    void Init(Entity& entity);  // nothing strikes once that one is dead

private:
    Routine Fall(HitInfo hit);
    bool IsOwnerAlive() const { return _entity && !_entity->IsDeath(); }

    Lease<Entity> _entity;

    Ref<WarningMark> range;
    Ref<AttackCollider> _atkColl;
    Ref<Node> fx;
    FIELDS(range, _atkColl, fx)
};
}
