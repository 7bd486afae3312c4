// An enemy that lobs a sphere at the place where its target stands.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityEnemyD : public EntityEnemy {
    void Attack() override;

    Ref<Node> _atkPos;
    FIELDS_OF(EntityEnemy, _atkPos)
};
}
