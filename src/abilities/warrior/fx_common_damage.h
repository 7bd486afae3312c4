// A strike that is as long as its picture: whoever is in it, or comes into it, is hit once.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class FXCommonDamage : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Ref<ColliderAttackController> _collAtk;
    FIELDS(_collAtk)
};
}
