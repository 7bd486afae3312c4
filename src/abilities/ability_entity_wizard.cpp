// The abilities of the staff, and their card twins.
#include "ability_entity.h"

namespace Orvane {

eAbilityReturnType AbilityEntity::OnStaffAbility1(eInputType, const AbilityAim&) {
    // TODO: send the bolts.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnStaffAbility2(eInputType, const AbilityAim&) {
    // TODO: lay the thunder field.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnStaffAbility3(eInputType, const AbilityAim&) {
    // TODO: call the meteor.
    return eAbilityReturnType::Cancel;
}

eAbilityReturnType AbilityEntity::OnStaffAbility4(eInputType, const AbilityAim&) {
    // TODO: raise the frost storm.
    return eAbilityReturnType::Cancel;
}

void AbilityEntity::StaffAbility3(Vec2, MeteorOptions) {
    // TODO: let a meteor fall there.
}
}
