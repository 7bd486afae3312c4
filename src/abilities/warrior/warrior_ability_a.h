// The storm of Storm Dash: it whirls around the warrior and strikes whoever is in it, again and again.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class WarriorAbilityA : public Component {
public:
    // Seconds that it lasts, and between two hits on one enemy.
    void Init(Entity& entity, HitInfo hitInfo, float abilityDuration, float attackDuration);

private:
    Routine Blow(float seconds);

    Ref<ColliderAttackController> _collAtk;
    std::vector<Ref<EffectView>> _particle;
    FIELDS(_collAtk, _particle)
};
}
