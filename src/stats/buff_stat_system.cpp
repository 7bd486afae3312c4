#include "buff_stat_system.h"

#include "battle/fight.h"
#include "battle/pick_up_kinds.h"
#include "fx_entity.h"
#include "role_stat_system.h"

namespace Orvane {
namespace {
Stat StatOf(const FXEntity& status) {
    Stat stat;
    stat.attack_damage_per = HeroStat().buff_cnt_damage_per * 0.01f * static_cast<float>(status.GetBuffCnt());
    stat.attack_damage_per += status._damagePerNesting;
    stat.attack_damage_per += status._damagePerBuff;
    stat.attack_speed = status._atkSpeedNesting * 100;

    for (const PickUpKind& kind : PickUpKinds())
        if (kind.stat && status.GetCnt(kind.status) != 0) stat.*kind.stat += kind.amount;
    return stat;
}
}

void BuffStatSystem::UpdateValue() {
    auto* hero = Fight::Hero();
    value = hero && hero->_ccEntity ? StatOf(*hero->_ccEntity) : Stat::zero;
    StatSystem::UpdateValue();
}
}
