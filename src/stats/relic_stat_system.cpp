#include "relic_stat_system.h"

#include <cmath>
#include <variant>

#include "bonuses.h"
#include "core/grades.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipped_weapon.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
// How the value of an effect becomes a stat.
enum class Unit { AsItIs, Whole, Percent, Factor };

struct Gain {
    RelicEffect effect;
    std::variant<float Stat::*, int64_t Stat::*> field;
    Unit unit;
    int times = 1;
};

float AmountOf(const Gain& gain, float worth) {
    auto times = static_cast<float>(gain.times);
    switch (gain.unit) {
        case Unit::Whole:
            return std::trunc(worth * times);
        case Unit::Percent:
            return worth * 0.01f * times;
        case Unit::Factor:
            return worth - 1;
        default:
            return worth * times;
    }
}

void Add(float& field, float amount) { field += amount; }

void Add(int64_t& field, float amount) { field = Plus(field, ToWhole<int64_t>(amount)); }
}

void RelicStatSystem::UpdateValue() {
    value = GetValue(weaponInHand);
    StatSystem::UpdateValue();
}

Stat RelicStatSystem::GetValue(int weaponIndex) const {
    auto player = PlayerDataController::Instance();
    const RelicsDataSet& relics = player->GetRelicsDataSet();

    int withGradeA = Utils::GetEqWeaponGrade(weaponIndex) >= GradeA ? 1 : 0;
    int withGradeS = Utils::GetEqWeaponGrade(weaponIndex) >= GradeS ? 1 : 0;
    int byWeaponLevel = Utils::GetEqWeaponLevel(weaponIndex);
    int byRelic = static_cast<int>(relics.relicDatas.size());
    int byGreatsword = player->GetWeaponProficiency(eWeaponClass::Greatsword)->level;
    int byBow = player->GetWeaponProficiency(eWeaponClass::Bow)->level;
    int byDagger = player->GetWeaponProficiency(eWeaponClass::Dagger)->level;
    int byStaff = player->GetWeaponProficiency(eWeaponClass::Staff)->level;

    using enum RelicEffect;
    using enum Unit;
    const Gain gains[] = {
        {TrainingHpFactor, &Stat::training_hp_per, Factor},
        {TrainingHpRecoverFactor, &Stat::training_hp_spd_per, Factor},
        {GreatDefense, &Stat::defense, Whole},
        {AttackPerByGreatswordLevel, &Stat::attack_damage_per, Percent, byGreatsword},
        {AttackPerByBowLevel, &Stat::attack_damage_per, Percent, byBow},
        {AttackPerByDaggerLevel, &Stat::attack_damage_per, Percent, byDagger},
        {AttackPerByStaffLevel, &Stat::attack_damage_per, Percent, byStaff},
        {HpRecoverPerWithGradeS, &Stat::hp_recover_rate_per, Percent, withGradeS},
        {HpPerWithGradeS, &Stat::hp_per, Percent, withGradeS},
        {HpRecoverPerWithGradeA, &Stat::hp_recover_rate_per, Percent, withGradeA},
        {HpPerWithGradeA, &Stat::hp_per, Percent, withGradeA},
        {AttackPerWithGradeA, &Stat::attack_damage_per, Percent, withGradeA},
        {AttackWithGradeA, &Stat::attack_damage, Whole, withGradeA},
        {HpWithGradeA, &Stat::hp, Whole, withGradeA},
        {HpRecoverWithGradeA, &Stat::hp_recover_rate, Whole, withGradeA},
        {AttackPerByWeaponLevel, &Stat::attack_damage_per, Percent, byWeaponLevel},
        {AttackSpeedByWeaponLevel, &Stat::attack_speed, AsItIs, byWeaponLevel},
        {AbilityDamageByWeaponLevel, &Stat::ability_damage, Whole, byWeaponLevel},
        {AttackPerByRelicCount, &Stat::attack_damage_per, Percent, byRelic},
        {HpPerByRelicCount, &Stat::hp_per, Percent, byRelic},
        {HpRecoverPerByRelicCount, &Stat::hp_recover_rate_per, Percent, byRelic},
        {AttackSpeedByRelicCount, &Stat::attack_speed, AsItIs, byRelic},
        {CriticalRateByRelicCount, &Stat::critical_rate, AsItIs, byRelic},
        {CriticalPowerByRelicCount, &Stat::critical_power, AsItIs, byRelic},
        {AbilityDamageByRelicCount, &Stat::ability_damage, Whole, byRelic},
        {AbilityCoolTimeReduce, &Stat::ability_cooltime_reduce, AsItIs},
        {CriticalRate, &Stat::critical_rate, AsItIs},
        {HpRecoverPer, &Stat::hp_recover_rate_per, Percent},
        {HpPer, &Stat::hp_per, Percent},
        {AttackPer, &Stat::attack_damage_per, Percent},
        {AttackSpeed, &Stat::attack_speed, AsItIs},
        {HpRecover, &Stat::hp_recover_rate, Whole},
        {Hp, &Stat::hp, Whole},
        {Attack, &Stat::attack_damage, Whole},
        {Defense, &Stat::defense, Whole},
        {CriticalPower, &Stat::critical_power, Whole},
        {AbilityDamage, &Stat::ability_damage, Whole},
        {AttackAndDefensePerByRelicCount, &Stat::attack_damage_per, Percent, byRelic},
        {AttackAndDefensePerByRelicCount, &Stat::defense_per, Percent, byRelic},
    };

    Stat sum;
    for (const Gain& gain : gains)
        if (float worth = relics.GetRelicStatData(gain.effect); worth != 0)
            std::visit([&](auto field) { Add(sum.*field, AmountOf(gain, worth)); }, gain.field);
    return sum;
}
}
