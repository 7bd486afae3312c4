// A boss's fire wall: a row of warnings, then flames that hurt again and again for a moment.
#pragma once
#include "battle/entity.h"
#include "warning_mark.h"

namespace Orvane {

class AbilityFlameWall : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, float startDelay);  // where it lies; seconds of warning

private:
    void OnFrame() override;
    Routine Burn(eTeamType team, float startDelay);

    HitInfo _hitInfo;
    std::optional<float> _attackDelay;  // seconds since its last tick; none: it does not burn

    std::vector<Ref<AttackCollider>> _atkCollList;
    std::vector<Ref<Node>> _goFx;
    std::vector<Ref<WarningMark>> _goRange;
    FIELDS(_atkCollList, _goFx, _goRange)
};
}
