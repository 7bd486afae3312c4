/*
 * Name and muzzle both come from members of the base class.
 */
#include "entity_enemy_emissive.h"

namespace Orvane {
COMPONENT(EntityEnemyEmissive)

void EntityEnemyEmissive::Attack() {
    if (CanAttack()) Shoot(_emissiveName, _emissivePos.Get());
}
}
