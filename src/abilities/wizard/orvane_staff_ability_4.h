// The staff's frost storm: each of its gusts hits once whoever is in it. It goes back after the last.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class Orvane_Staff_Ability_4 : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, float interval, int times);

private:
    Routine ProcessHit(Ref<Entity> entity, HitInfo hitInfo, float interval, int times);

    Ref<ColliderAttackController> _collAtk;
    Ref<EffectView> _gust;
    FIELDS(_collAtk, _gust)
};
}
