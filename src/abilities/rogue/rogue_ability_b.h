// The toad of the twin of the rogue's poison ball: it drops in and strikes once. Its prefab sends it back.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class RogueAbilityB : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Ref<ColliderAttackController> colliderAttack;
    FIELDS(colliderAttack)
};
}
