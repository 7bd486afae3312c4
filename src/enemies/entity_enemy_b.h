// An enemy that throws a bone, also at a target that has just left its reach.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityEnemyB : public EntityEnemy {
    void Attack() override;

    Ref<Node> _atkPos;
    FIELDS_OF(EntityEnemy, _atkPos)
};
}
