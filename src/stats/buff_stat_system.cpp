#include "buff_stat_system.h"

#include "fx_entity.h"
#include "role_stat_system.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
struct PickUp {
    eCCType kind;
    float Stat::* field;
    float amount;
};

constexpr PickUp pickUps[] = {
    {eCCType::TechniqueAtk, &Stat::attack_damage_per, 1},         {eCCType::TechniqueAtkSpd, &Stat::attack_speed, 50},
    {eCCType::TechniqueCool, &Stat::ability_cooltime_reduce, 50}, {eCCType::TechniqueCriPer, &Stat::critical_rate, 20},
    {eCCType::TechniqueAbilityDmg, &Stat::ability_damage, 30},
};

Stat StatOf(const FXEntity& status) {
    Stat stat;
    stat.attack_damage_per = HeroStat().buff_cnt_damage_per * 0.01f * static_cast<float>(status.GetBuffCnt());
    stat.attack_damage_per += status._damagePerNesting;
    stat.attack_damage_per += status._damagePerBuff;
    stat.attack_speed = status._atkSpeedNesting * 100;

    for (auto [kind, field, amount] : pickUps)
        if (status.GetCnt(kind) != 0) stat.*field += amount;
    return stat;
}
}

void BuffStatSystem::UpdateValue() {
    auto* hero = ORVGame::Hero();
    value = hero && hero->_ccEntity ? StatOf(*hero->_ccEntity) : Stat::zero;
    StatSystem::UpdateValue();
}
}
