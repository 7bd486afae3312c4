#include "dungeon_stat_system.h"

#include "battle/fight.h"
#include "data/save/dungeons/dungeon_records.h"

namespace Orvane {

void DungeonStatSystem::UpdateValue() {
    auto* hero = Fight::Hero();
    value = hero ? ValueWith(hero->_weaponType) : Stat::zero;
    StatSystem::UpdateValue();
}

Stat DungeonStatSystem::ValueWith(eWeaponClass carried) const {
    if (!floor || Fight::StageType() != eStageType::Relics) return {};

    DungeonStatSystem sum;
    if (auto weapon = static_cast<int>(carried); weapon == floor->weapon1 || weapon == floor->weapon2)
        for (int buff : {floor->buff1, floor->buff2, floor->buff3}) sum.OnBuff(buff);
    return sum.value;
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
