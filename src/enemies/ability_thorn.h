// A boss's spikes: a warning, the ground cracks, and one heavy blow strikes all who still stand there.
#pragma once
#include "battle/entity.h"
#include "warning_mark.h"

namespace Orvane {

class AbilityThorn : public Component {
public:
    // Where it lies. The callback comes after the blow, and not at all when the boss has died before.
    void Init(Entity& entity, HitInfo hitInfo, float startDelay, std::function<void()> callBack);
    static float SecondsToStrike(float startDelay);

private:
    Routine Rise(float startDelay);
    void Strike();
    bool IsOwnerAlive() const { return _entity && !_entity->IsDeath(); }

    Lease<Entity> _entity;
    HitInfo _hitInfo;
    std::function<void()> CallBackAbilityEnd;

    Ref<AttackCollider> _atkColl;
    float _stripWidth = 0;  // above 0: of its circle only an upright strip so wide is struck
    Ref<WarningMark> _goRange;
    Ref<Node> _goFx;                   // from the end of the warning on
    std::vector<Ref<Node>> _goSpikes;  // from the blow on
    FIELDS(_atkColl, _stripWidth, _goRange, _goFx, _goSpikes)
};
}
