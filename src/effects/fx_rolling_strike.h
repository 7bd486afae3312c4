// The base of a slash or a thrust, which goes to where its upper side points: it hits once whoever is there.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXRollingStrike : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

protected:
    std::vector<Ref<EffectView>> _particle;
    Ref<ColliderAttackController> _collAtk;
    FIELDS(_particle, _collAtk)
};
}
