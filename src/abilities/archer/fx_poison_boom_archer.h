// The hornets of the archer's nest: for two seconds they sting all in their circle, five times a second.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXPoisonBoom_Archer : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

protected:
    static constexpr float ChannelSeconds = 2.2f;  // from its start to its end

    void Channel(Entity& entity, HitInfo hitInfo, float firstSeconds);

    Ref<AttackCollider> _atkColl;
    FIELDS(_atkColl)

private:
    Routine UpdateAttack(HitInfo hitInfo, float firstSeconds);
};
}
