// A blast of frost that hits once whoever is near.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class FXNovaFreeze : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Ref<ColliderAttackController> _collAtk;
    FIELDS(_collAtk)
};
}
