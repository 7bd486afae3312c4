// The abilities of the daggers, and their card twins.
#include "ability_entity.h"

namespace Orvane {

eAbilityReturnType AbilityEntity::OnRogueAbility1(eInputType, const AbilityAim&) {
    // TODO: dash through the enemies and poison them.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnRogueAbility2(eInputType, const AbilityAim&) {
    // TODO: throw the spears.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnRogueAbility3(eInputType, const AbilityAim&) {
    // TODO: throw the poison ball.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnRogueAbility4(eInputType, const AbilityAim&) {
    // TODO: blink there and let the poison burst.
    return eAbilityReturnType::Cancel;
}
}
