/*
 * Fires from _atkPos, and does nothing while CanAttack refuses.
 */
#include "entity_enemy_c.h"

namespace Orvane {
COMPONENT(EntityEnemyC)

void EntityEnemyC::Attack() {
    if (CanAttack()) Shoot("EntityEnemyC_Emissive", _atkPos.Get());
}
}
