// The nettles at the end of the twin of the rogue's dash: they spring up and sting once.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class RogueAbilityA : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Ref<ColliderAttackController> colliderAttack;
    FIELDS(colliderAttack)
};
}
