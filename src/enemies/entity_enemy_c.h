// An enemy that spits fire, also at a target that has just left its reach.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityEnemyC : public EntityEnemy {
    void Attack() override;

    Ref<Node> _atkPos;
    FIELDS_OF(EntityEnemy, _atkPos)
};
}
