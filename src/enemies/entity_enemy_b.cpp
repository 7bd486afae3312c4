/*
 * Shoots its projectile from _atkPos whenever CanAttack agrees.
 */
#include "entity_enemy_b.h"

namespace Orvane {
COMPONENT(EntityEnemyB)

void EntityEnemyB::Attack() {
    if (CanAttack()) Shoot("EntityEnemyB_Emissive", _atkPos.Get());
}
}
