#include "warrior_ability_b.h"

namespace Orvane {
COMPONENT(WarriorAbilityB)

void WarriorAbilityB::Init(Entity&, const HitInfo&) {
    // TODO: arm its area.
}
}
