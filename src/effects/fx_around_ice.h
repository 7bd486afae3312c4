// A mate's ice ring: charges for a moment, freezes all who stand in it, and shatters when its time is up.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class GhostEntity;

class FXAroundIce : public Component {
public:
    void Init(const GhostEntity& ghostEntity, HitInfo hitInfo);

private:
    void Shatter();

    Ref<Entity> _hero;
    bool _endsCritical = false;
    HitInfo _hitInfo;

    Ref<AttackCollider> _atkColl;
    std::vector<Ref<Node>> _goFx;  // the ring, the ice, its splinters
    FIELDS(_atkColl, _goFx)
};
}
