#include "equipment_buff_system.h"

#include <algorithm>

#include "data/save/equipment/equipment_item.h"
#include "data/save/equipment/equipped_weapon.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

void EquipmentBuffSystem::UpdateValue() {
    value = GetValue(weaponInHand);
    StatSystem::UpdateValue();
}

int EquipmentBuffSystem::Grade() {
    auto player = PlayerDataController::Instance();
    auto gradeOf = [](const PlayerDataController::Equipment& piece) { return piece ? piece->grade : 0; };
    int weaponGrade = std::max(gradeOf(player->Weapon1()), gradeOf(player->Weapon2()));
    return std::min({weaponGrade, gradeOf(player->Helmet()), gradeOf(player->Armor()), gradeOf(player->Shoes()),
                     gradeOf(player->Neckless()), gradeOf(player->Rings())});
}

Stat EquipmentBuffSystem::GetValue(int) const {
    int grade = Grade();
    Stat sum;
    for (auto& row : SpecDataController::Instance()->GetEquipmentBuffSpecDatas()) {
        if (row.grade > grade) continue;
        bool isInPercent = row.buff_type == "attack_damage_per";
        sum.AddValueByKey(row.buff_type, isInPercent ? row.buff_value * 0.01f : row.buff_value);
    }
    return sum;
}
}
