// The smell of the rogue's stink bomb: it hits twice a second whoever stands in it, and goes back by itself.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class FXPoisonBoom : public Component {
public:
    static float Growth();  // the share by which runes and costumes make it larger
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Routine Shelter();
    void PoisonAtOnce(HitInfo hit);
    void SummonRogueMonster();
    Routine Linger(float seconds);

    Ref<Entity> _entity;
    float _scale = 1;

    Ref<Node> _goFx;
    Ref<ColliderAttackController> _collAtk;
    FIELDS(_goFx, _collAtk)
};
}
