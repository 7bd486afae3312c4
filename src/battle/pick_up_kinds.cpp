#include "pick_up_kinds.h"

#include <algorithm>

#include "fight.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
constexpr float HealedShare = .3f;

void Heal(RoleEntity& hero) { hero.Heal(ToWhole<int64_t>(float(hero.GetMaxHp()) * HealedShare), "FXHeal"); }

bool CanUseAllHealing(const RoleEntity& hero) { return !hero.IsDeath() && hero.GetHpPer() <= 1 - HealedShare; }

void AddBossTime(RoleEntity&) {
    constexpr float BossSeconds = 10;
    Fight::Instance()->OnEventBossDelayed.Raise(Relic(RelicEffect::PickUpSeconds) + BossSeconds);
}

const PickUpKind kinds[] = {
    {.type = TechniqueType::Cool,
     .picture = "pick_ups/cooldown",
     .flash = "pick-up-flash-blue",
     .status = eCCType::TechniqueCool,
     .stat = &Stat::ability_cooltime_reduce,
     .amount = 50},
    {.type = TechniqueType::Atk,
     .picture = "pick_ups/attack",
     .flash = "pick-up-flash-red",
     .status = eCCType::TechniqueAtk,
     .stat = &Stat::attack_damage_per,
     .amount = 1},
    {.type = TechniqueType::CriPer,
     .picture = "pick_ups/critical_rate",
     .flash = "pick-up-flash",
     .status = eCCType::TechniqueCriPer,
     .stat = &Stat::critical_rate,
     .amount = 20},
    {.type = TechniqueType::AbilityDmg,
     .picture = "pick_ups/ability",
     .flash = "pick-up-flash-violet",
     .status = eCCType::TechniqueAbilityDmg,
     .stat = &Stat::ability_damage,
     .amount = 30},
    {.type = TechniqueType::AtkSpd,
     .picture = "pick_ups/attack_speed",
     .flash = "pick-up-flash-orange",
     .status = eCCType::TechniqueAtkSpd,
     .stat = &Stat::attack_speed,
     .amount = 50},
    {.type = TechniqueType::BossTime, .picture = "pick_ups/time", .flash = "pick-up-flash-mint", .help = AddBossTime},
    {.type = TechniqueType::Heal,
     .picture = "pick_ups/heal",
     .flash = "pick-up-flash-green",
     .help = Heal,
     .isNeeded = CanUseAllHealing},
};
}

std::span<const PickUpKind> PickUpKinds() { return kinds; }

const PickUpKind& FindPickUpKind(TechniqueType type) { return *std::ranges::find(kinds, type, &PickUpKind::type); }

bool IsPickUp(eCCType status) {
    return std::ranges::any_of(kinds, [status](auto& kind) { return kind.stat && kind.status == status; });
}
}
