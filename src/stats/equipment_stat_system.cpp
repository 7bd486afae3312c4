#include "equipment_stat_system.h"

#include "bonuses.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/equipment/smithy_data_set.h"
#include "data/save/player_data_controller.h"
#include "top_grades.h"

namespace Orvane {
namespace {
using Piece = PlayerDataController::Equipment;

Stat StatOf(const Piece& piece) { return piece ? piece->equipmentStat : Stat::zero; }

Stat AddAllButWeapons(Stat sum) {
    auto player = PlayerDataController::Instance();
    for (const Piece& piece : {player->Helmet(), player->Armor(), player->Shoes(), player->Neckless(), player->Rings()})
        sum = sum + StatOf(piece);

    float perPiece = Relic(RelicEffect::AttackPerByTopEquipment);
    sum.attack_damage_per += perPiece * 0.01f * static_cast<float>(CountTopEquipment());
    return sum + player->GetSmithyDataSet().stat;
}
}

void EquipmentStatSystem::UpdateValue() {
    value = GetValue(PlayerDataController::Instance()->WeaponIndex() == 1 ? 1 : 0);
    StatSystem::UpdateValue();
}

Stat EquipmentStatSystem::GetValue(int weaponIndex) const {
    if (weaponIndex != 0 && weaponIndex != 1) throw std::out_of_range("weapon index exception");
    auto player = PlayerDataController::Instance();
    return AddAllButWeapons(StatOf(weaponIndex == 0 ? player->Weapon1() : player->Weapon2()));
}

Stat EquipmentStatSystem::GetTotalValue(int) const {
    auto player = PlayerDataController::Instance();
    return AddAllButWeapons(StatOf(player->Weapon1()) + StatOf(player->Weapon2()));
}
}
