#include "ability_entity.h"

namespace Orvane {
COMPONENT(AbilityEntity)

void AbilityEntity::ResetCoolTime(eAbilityType, float) {
    // TODO: shorten that cooldown.
}
}
