// One round of the greatsword, to where its upper side points: it hits once whoever is there.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXRollingSlash : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, bool hideParticle);

protected:
    void OnEnabled() override;

private:
    std::vector<Ref<EffectView>> _particle;
    Ref<ColliderAttackController> _collAtk;
    FIELDS(_particle, _collAtk)
};
}
