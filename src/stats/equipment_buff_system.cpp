#include "equipment_buff_system.h"

#include <algorithm>

#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

void EquipmentBuffSystem::UpdateValue() {
    auto player = PlayerDataController::Instance();
    auto gradeOf = [](const PlayerDataController::Equipment& piece) { return piece ? piece->grade : 0; };
    int weaponGrade = std::max(gradeOf(player->Weapon1()), gradeOf(player->Weapon2()));
    _grade = std::min({weaponGrade, gradeOf(player->Helmet()), gradeOf(player->Armor()), gradeOf(player->Shoes()),
                       gradeOf(player->Neckless()), gradeOf(player->Rings())});

    value = {};
    for (auto& row : SpecDataController::Instance()->GetEquipmentBuffSpecDatas()) {
        if (row.grade > _grade) continue;
        bool isInPercent = row.buff_type == "attack_damage_per";
        value.AddValueByKey(row.buff_type, isInPercent ? row.buff_value * 0.01f : row.buff_value);
    }
    StatSystem::UpdateValue();
}
}
