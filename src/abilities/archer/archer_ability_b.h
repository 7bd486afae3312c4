// A swarm of the twin of the archer's great ability: it marks the ground, drops in after a second, and stings.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class ArcherAbilityB : public Component {
public:
    // The radius, and the seconds between two stings of one enemy.
    void Init(Entity& entity, float size, HitInfo hitInfo, float attackDelay);

protected:
    void OnDisabled() override { RemoveArea(); }

private:
    Routine Sting(Lease<Entity> entity, HitInfo hitInfo, AreaAttack attack);
    void RemoveArea();

    Lease<ColliderAttackController> _area;
    std::vector<Ref<Node>> _goFx;  // marks on the ground, of which each swarm shows some
    Ref<Node> _tsGround;
    FIELDS(_goFx, _tsGround)
};
}
