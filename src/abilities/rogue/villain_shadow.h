// The rogue's shadows: they step out of the smoke one after the other, toss their spears, and are gone.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class VillainShadow : public Component {
public:
    // No more of them come than its prefab has.
    void Init(Entity& role, HitInfo hitInfo, int shadowCnt, int shadowAttackCnt);

private:
    Routine RollingSpear(size_t idx, int atkCnt);
    void ProcessRollingSpear(Node& shadow);

    Ref<Entity> _roleEntity;
    HitInfo _hitInfo;

    std::vector<Ref<Node>> _spineShadow;  // each the middle of a figure
    Ref<Node> _tsCenterTarget;            // where they aim while he has no target
    FIELDS(_spineShadow, _tsCenterTarget)
};
}
