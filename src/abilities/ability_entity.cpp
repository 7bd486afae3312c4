#include "ability_entity.h"

namespace Orvane {
COMPONENT(AbilityEntity)

void AbilityEntity::ResetCoolTime(eAbilityType, float) {
    // TODO: shorten that cooldown.
}

void AbilityEntity::AllAbilityCoolTimeReset() {
    // TODO: end all cooldowns, and what the abilities have left on the field.
}
}
