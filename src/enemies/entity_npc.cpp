/*
 * Takes at least 1 damage from each hit, lets hp sink no lower than 0, and returns false every
 * time.
 */
#include "entity_npc.h"

namespace Orvane {
COMPONENT(EntityNPC)

bool EntityNPC::BeHit(HitInfo& sent) {
    // The critical roll and defense change this copy, not the sender's hit.
    HitInfo hit = sent;
    RollCritical(hit);
    hit._damage = std::max<int64_t>(Minus(hit._damage, GetDefense()), 1);

    BeHitEffect();
    BeHitTextDamage(hit);
    _hp = std::max<int64_t>(0, _hp - hit._damage);
    RefreshHealthPointBar();
    return false;
}
}
