#include "dungeon_stat_system.h"

#include "data/save/player_data_controller.h"

namespace Orvane {

void DungeonStatSystem::UpdateValue() {
    value = {};
    // TODO: the buffs of ORVGame's floor, and its lock marker.
    StatSystem::UpdateValue();
}

void DungeonStatSystem::OnBuff(int buffIdx) {
    static constexpr Stat buffs[] = {
        {.ability_cooltime_reduce = 30}, {.attack_damage_per = 0.5f},
        {.critical_rate = 50},           {.critical_power = 100},
        {.attack_speed = 100},           {.ability_damage = 100},
        {.defense_per = 0.5f},           {.defense = 50},
        {.hp_recover_rate = 100},        {.hp = 3000},
    };
    if (buffIdx >= 0 && buffIdx < std::ssize(buffs)) value = value + buffs[buffIdx];
}
}
