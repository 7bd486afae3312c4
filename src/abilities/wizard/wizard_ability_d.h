// The frost field of the twin of the staff's great ability: for some seconds it strikes whoever stands in it.
// It outlives the usual time of an effect and goes back by itself, so it is taken straight from the pool.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class WizardAbilityD : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    void End(Entity& entity);

    std::vector<Ref<EffectView>> _particle;
    Ref<ColliderAttackController> _collAttack;
    FIELDS(_particle, _collAttack)
};
}
