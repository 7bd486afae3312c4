/*
 * Answers formulas about the worn weapons and sums the levels of all worn pieces. Grade and level
 * both go through WeaponOf, so they speak of the same weapon for the same index.
 */
#include "equipped_weapon.h"

#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
namespace {
PlayerDataController::Equipment WeaponOf(int weaponIdx) {
    auto player = PlayerDataController::Instance();
    if (weaponIdx == 0 && player->Weapon1()) return player->Weapon1();
    if (weaponIdx == 1 && player->Weapon2()) return player->Weapon2();
    // Reached for -1 and for a slot that is empty. The result may still be null, so each caller
    // has its own default.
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

uint64_t Utils::GetEqTotalLevel() {
    auto player = PlayerDataController::Instance();
    uint64_t sum = 0;
    // An empty slot adds 0 here, not the 1 that GetEqWeaponLevel gives.
    for (const auto& piece : {player->Weapon1(), player->Weapon2(), player->Helmet(), player->Shoes(), player->Armor(),
                              player->Rings(), player->Neckless()})
        sum += piece ? piece->level : 0;
    return sum;
}
}
