#include "dungeon_system.h"

#include "data/save/player_data_controller.h"

namespace Orvane {

void DungeonSystem::OnEntityEnemyDead() {
    constexpr int anyMonster = 0;
    auto player = PlayerDataController::Instance();
    player->AddWeaponProficiency();
    player->AddKillCount(anyMonster);
}
}
