// One volley of the twin of the archer's second ability: a moment after it is loosed it strikes all in its circle.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class ArcherAbilityA : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Routine Strike(HitInfo hitInfo);

    Ref<AttackCollider> _atkColl;
    FIELDS(_atkColl)
};
}
