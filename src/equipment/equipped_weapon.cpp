#include "equipped_weapon.h"

#include "data/save/player_data_controller.h"

namespace Orvane {
namespace {
PlayerDataController::Equipment WeaponOf(int weaponIdx) {
    auto player = PlayerDataController::Instance();
    if (weaponIdx == 0 && player->Weapon1()) return player->Weapon1();
    if (weaponIdx == 1 && player->Weapon2()) return player->Weapon2();
    return player->WeaponIndex() == 1 ? player->Weapon2() : player->Weapon1();
}
}

int Utils::GetEqWeaponGrade(int weaponIdx) {
    auto weapon = WeaponOf(weaponIdx);
    return weapon ? weapon->grade : 0;
}

int Utils::GetEqWeaponLevel(int weaponIdx) {
    auto weapon = WeaponOf(weaponIdx);
    return weapon ? weapon->level : 1;
}
}
