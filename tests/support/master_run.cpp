#include "master_run.h"

#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_master.h"
#include "game_driver.h"
#include "stage/orv_game.h"

namespace Orvane {

void ChooseMaster(eWeaponClass weaponClass, int floor) {
    auto player = PlayerDataController::Instance();
    std::shared_ptr<EquipmentItem> weapon;
    for (const EquipmentSpecData& row : SpecDataController::Instance()->GetEquipmentSpecDatas()) {
        weapon = std::make_shared<EquipmentItem>(row.group, row.grade, row.star);
        if (weapon->weaponClass == weaponClass) break;
    }
    player->GetEquipmentInventory().Add(weapon);
    player->TryEquipItemToPreset(*weapon, /*slot=*/0, int(weaponClass) + 3);

    GameSession& session = MainController::Instance()->session;
    session._masterDungeonLevel = floor;
    session._sellectedDungeonMasterTitleSpec =
        SpecDataController::Instance()->GetTitleSpecDataByWeaponAndLevel(int(weaponClass), floor);
    DungeonMaster::OnEnterDungeonMaster();
}

void EnterMaster(eWeaponClass weaponClass, int floor) {
    ChooseMaster(weaponClass, floor);
    ORVGame::Instance()->_diff = floor - 1;
    ORVGame::Instance()->EnterStage(eStageType::Master);
    if (!GameDriver::PlayUntil([] { return DungeonMaster::BossEntity() != nullptr; }, 12))
        throw std::runtime_error("no master has come");
}
}
