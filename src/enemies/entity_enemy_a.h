// An enemy that sends a hurricane to where its target stands.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityEnemyA : public EntityEnemy {
    void Attack() override;

    FIELDS_OF(EntityEnemy)
};
}
