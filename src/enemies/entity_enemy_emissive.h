// An enemy that shoots the projectile which its prefab names, also when its target has left its reach by then.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityEnemyEmissive : public EntityEnemy {
    void Attack() override;

    FIELDS_OF(EntityEnemy)
};
}
