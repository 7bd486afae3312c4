#include "ability_formulas.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "core/grades.h"
#include "core/main_controller.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/ability_counts.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/cards/synergy.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipped_weapon.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"
#include "stats/skin_stat_system.h"
#include "stats/title_stat_system.h"

namespace Orvane {
namespace {
using enum eAbilityType;

// What strengthens all abilities of one class of weapon, from the greatsword on.
struct ClassBonuses {
    float Stat::* coolTimeStat;
    float Stat::* damageStat;
    RelicEffect coolTimeWithGradeS, damage, damageByWeaponLevel;
};

constexpr ClassBonuses classBonuses[] = {
    {&Stat::sword_ability_cooltime_reduce, &Stat::sword_ability_damage_increase,
     RelicEffect::GreatswordCoolTimeReduceWithGradeS, RelicEffect::GreatswordAbilityDamage,
     RelicEffect::GreatswordAbilityDamageByWeaponLevel},
    {&Stat::bow_ability_cooltime_reduce, &Stat::bow_ability_damage_increase, RelicEffect::BowCoolTimeReduceWithGradeS,
     RelicEffect::BowAbilityDamage, RelicEffect::BowAbilityDamageByWeaponLevel},
    {&Stat::dagger_ability_cooltime_reduce, &Stat::dagger_ability_damage_increase,
     RelicEffect::DaggerCoolTimeReduceWithGradeS, RelicEffect::DaggerAbilityDamage,
     RelicEffect::DaggerAbilityDamageByWeaponLevel},
    {&Stat::staff_ability_cooltime_reduce, &Stat::staff_ability_damage_increase,
     RelicEffect::StaffCoolTimeReduceWithGradeS, RelicEffect::StaffAbilityDamage,
     RelicEffect::StaffAbilityDamageByWeaponLevel},
};

// A rune or a skin ability that acts on one ability and on its card twin.
struct Charm {
    eAbilityType ability;
    int number;
};

// These runes trade: value_1 per cent sooner for value_2 per cent less damage.
constexpr Charm hastyRunes[] = {{Ability_3, 10}, {MultiShot, 21}, {DashShot, 18}, {ThunderDash, 52}};
constexpr Charm secondsRune{AroundShot, 32}, secondsSkin{PoisonExplo, 25}, hasteSkin{ThunderDash, 26};
constexpr Charm damageSkins[] = {{DashShot, 66}, {PoisonExplo, 77}, {MultiShot, 67}, {Card_AroundShot, 69}};

bool ActsOn(Charm charm, eAbilityType type) {
    return type == charm.ability || static_cast<int>(type) == ConverCardAbilityType(static_cast<int>(charm.ability));
}

const RuneSpecData* RuneOn(Charm rune, eAbilityType type) {
    if (!ActsOn(rune, type) || !IsHaveRune(rune.number)) return nullptr;
    return SpecDataController::Instance()->GetRuneSpecdata(rune.number);
}

float SkinOn(Charm skin, eAbilityType type) {
    return ActsOn(skin, type) ? SkinStatSystem::GetSkinAbilityData(skin.number).GetValue() : 0;
}

float WeaponLevel(int hand = weaponInHand) { return static_cast<float>(Utils::GetEqWeaponLevel(hand)); }

// The hero as he stands in the fight, or with another weapon. Every blow asks for him, so he copies no stats there.
struct Caster {
    const Stat& GetStat() const { return other ? *other : HeroStat(); }

    std::optional<Stat> other;
    int hand = weaponInHand;
    eWeaponClass carried = TitleStatSystem::CarriedClass();
};

Caster CasterOf(eAbilityType type, Utils::ByWeapon weapon) {
    if (weapon == Utils::ByWeapon::InHand) return {};

    eWeaponClass own = Utils::GetAbilityToWeaponType(type);
    return {MainController::Instance()->GetRoleStatSystem().ValueWith(own),
            PlayerDataController::Instance()->GetEquipmentInventory().HandFor(own), own};
}

eAbilityType WithCards(eAbilityType type) {
    auto number = static_cast<int>(type);
    return GetIsCardAbility(number, /*convertCard=*/true) ? static_cast<eAbilityType>(ConverCardAbilityType(number))
                                                          : type;
}

int IdOf(eAbilityType type) { return static_cast<int>(type) + 1; }

const AbilitySpecData& RowOf(eAbilityType type) {
    return SpecDataController::Instance()->GetAbilitySpecDatas().at(static_cast<size_t>(type));
}

const ClassBonuses& BonusesOf(eAbilityType type) {
    return classBonuses[static_cast<int>(Utils::GetAbilityToWeaponType(type)) - 1];
}

int LevelsAboveFirst(eAbilityType type) {
    int level = PlayerDataController::Instance()->GetAbility(IdOf(type))->level;
    if (auto* synergy = RoleStatSystem::GetIsCardArea(eSynergy::area_7)) level += ToWhole<int>(synergy->val_4);
    return std::max(level - 1, 0);
}

float DamageFactor(eAbilityType type, const Caster& hero) {
    const ClassBonuses& bonuses = BonusesOf(type);

    float factor = 1 + hero.GetStat().ability_damage * 0.01f;
    factor += hero.GetStat().*bonuses.damageStat * 0.01f;
    for (Charm skin : damageSkins) factor += SkinOn(skin, type) * 0.01f;
    factor += Relic(bonuses.damage) * 0.01f;
    factor += Relic(bonuses.damageByWeaponLevel) * 0.01f * WeaponLevel(hero.hand);
    for (Charm hasty : hastyRunes)
        if (auto* rune = RuneOn(hasty, type)) factor -= rune->value_2 * 0.01f;
    return factor + TitleStatSystem::GetWeaponAbilityDamage(hero.carried) * 0.01f;
}
}

eWeaponClass Utils::GetAbilityToWeaponType(eAbilityType abilityType) {
    if (abilityType < Ability_1 || abilityType > Card_NovaFreeze) return eWeaponClass::Greatsword;
    return static_cast<eWeaponClass>(static_cast<int>(abilityType) % AbilityCount / AbilitiesOfOneClass + 1);
}

float Utils::GetAbilityCoolTime(eAbilityType abilityType, bool cardAbilityCheck, ByWeapon weapon) {
    eAbilityType type = cardAbilityCheck ? WithCards(abilityType) : abilityType;
    Caster hero = CasterOf(type, weapon);
    const ClassBonuses& bonuses = BonusesOf(type);

    float haste = 1 + hero.GetStat().ability_cooltime_reduce * 0.01f;
    haste += SkinOn(hasteSkin, type) * 0.01f;
    if (GetEqWeaponGrade(hero.hand) >= GradeS) haste += Relic(bonuses.coolTimeWithGradeS) * 0.01f;
    haste += hero.GetStat().*bonuses.coolTimeStat * 0.01f;
    for (Charm hasty : hastyRunes)
        if (auto* rune = RuneOn(hasty, type)) haste += rune->value_1 * 0.01f;

    float secondsOff = SkinOn(secondsSkin, type) + Relic(RelicEffect::AbilityCoolTimeSeconds);
    if (auto* rune = RuneOn(secondsRune, type)) secondsOff += rune->value_1;

    return std::max(1.f, RowOf(type).cool_time / haste - secondsOff);
}

float Utils::GetAbilityDamagePer(eAbilityType abilityType, float damagePerValue, float upDamageValue,
                                 bool cardAbilityCheck, ByWeapon weapon) {
    eAbilityType type = cardAbilityCheck ? WithCards(abilityType) : abilityType;
    float atFirstLevel = damagePerValue == fromTable ? RowOf(type).damage : damagePerValue;
    float perLevel = upDamageValue == fromTable ? RowOf(type).up_damage : upDamageValue;
    return (atFirstLevel * 0.01f + perLevel * 0.01f * static_cast<float>(LevelsAboveFirst(type))) *
           DamageFactor(type, CasterOf(type, weapon));
}

float Utils::GetAbilityCriticalDamage() {
    return Relic(RelicEffect::AbilityCriticalDamageByWeaponLevel) * WeaponLevel() * 0.01f +
           Relic(RelicEffect::AbilityCriticalDamage) * 0.01f + Mastery(MasteryNode::AbilityCriticalDamage) * 0.01f;
}

float Utils::GetAbilityCriticalRate() {
    return std::trunc(Mastery(MasteryNode::AbilityCriticalRate)) + std::trunc(Relic(RelicEffect::AbilityCriticalRate));
}

float Utils::GetSwapCoolTime() {
    constexpr float fullSeconds = 12;
    float seconds = (1 - GetSwapCoolTimeReduceRate()) * fullSeconds - Mastery(MasteryNode::SwapCoolTimeSeconds);
    return std::max(1.f, seconds);  // with none, auto battle would swap in every frame
}

float Utils::GetSwapCoolTimeReduceRate() { return Relic(RelicEffect::SwapCoolTimePer) * 0.01f; }

uint64_t Utils::GetAbilityPoint() {
    constexpr float plainStones = 10;
    return ToWhole<uint64_t>(plainStones * (1 + Relic(RelicEffect::AbilityStonePer) * 0.01f)) +
           ToWhole<uint64_t>(Relic(RelicEffect::AbilityStone)) + ToWhole<uint64_t>(HeroStat().ability_point_add_cnt);
}
}
