// A bear trap of the sheep. It hurts and stuns the hero each time he steps into it, and nobody else.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class TrapBear : public Component {
public:
    void OnSpawn(int64_t trapDamage);

private:
    Routine Arm();
    void OnActivated(Entity& unit);

    int64_t damage = 0;

    Ref<PuppetView> animator;
    Ref<AttackCollider> _atkColl;
    FIELDS(animator, _atkColl)
};
}
