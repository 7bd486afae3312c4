// A ring of arrows: for three seconds it slows the enemies in it, and keeps hitting all whom it has once caught.
#pragma once
#include "caught_units.h"

namespace Orvane {

class AroundShot : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

protected:
    void OnDisabled() override { _enemyList.ReleaseAll(); }

private:
    void OnFrame() override;

    HitInfo _hitInfo;
    float _playTime = 0;  // seconds
    CaughtUnits _enemyList{"AroundShot"};

    Ref<AttackCollider> _atkColl;
    FIELDS(_atkColl)
};
}
