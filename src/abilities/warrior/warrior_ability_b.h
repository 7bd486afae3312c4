// A wave that the warrior's blade throws: it runs to where its upper side points, and cuts whoever it passes.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/sprite.h"

namespace Orvane {

class WarriorAbilityB : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

private:
    Ref<ColliderAttackController> _collAtk;
    Ref<Node> _tsWave;  // what runs
    Ref<Sprite> _sprWave;
    float reach = 10, seconds = .8f;
    FIELDS(_collAtk, _tsWave, _sprWave, reach, seconds)
};
}
