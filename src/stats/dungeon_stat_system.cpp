#include "dungeon_stat_system.h"

#include "battle/fight.h"
#include "data/save/dungeons/dungeon_records.h"

namespace Orvane {

void DungeonStatSystem::UpdateValue() {
    value = {};
    auto* hero = Fight::Hero();
    if (hero && floor && Fight::StageType() == eStageType::Relics) {
        auto carried = static_cast<int>(hero->_weaponType);
        if (carried == floor->weapon1 || carried == floor->weapon2)
            for (int buff : {floor->buff1, floor->buff2, floor->buff3}) OnBuff(buff);
    }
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
