// The abilities of the bow, and their card twins.
#include "ability_entity.h"

namespace Orvane {

eAbilityReturnType AbilityEntity::OnArcherAbility1(eInputType, const AbilityAim&) {
    // TODO: shoot a volley at the target.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnArcherAbility2(eInputType, const AbilityAim&) {
    // TODO: shoot a fan of arrows.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnArcherAbility3(eInputType, const AbilityAim&) {
    // TODO: let go of the drawn arrow.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnArcherAbility4(eInputType, const AbilityAim&) {
    // TODO: shell the enemies all around.
    return eAbilityReturnType::Cancel;
}

void AbilityEntity::ArcherAbility1(Volley) {
    // TODO: send the arrows of that volley.
}
}
