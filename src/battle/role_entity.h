// The hero: walks to the nearest enemy or where the player steers, and strikes with the weapon in hand.
#pragma once
#include "entity.h"
#include "equipment/weapon_class.h"

namespace Orvane {

class RoleEntity : public Entity {
public:
    const Stat& GetStat() const override;

    eWeaponClass _weaponType = eWeaponClass::None;

private:
    FIELDS_OF(Entity)
};
}
