#include "ability_bonuses.h"

#include "ability_formulas.h"
#include "battle/entity.h"
#include "data/save/abilities/card_abilities.h"
#include "data/tables/spec_data_controller.h"
#include "stats/cc_type.h"
#include "stats/skin_stat_system.h"

namespace Orvane {
namespace {
HitInfo ScaledHit(Entity& caster, eAbilityType type, float damagePer, float upDamage) {
    HitInfo hit = caster.GetHitInfo();
    hit.Scale(Utils::GetAbilityDamagePer(type, damagePer, upDamage, /*cardAbilityCheck=*/false));
    if (type >= eAbilityType::Card_Ability_1) hit._abilityId = AbilityId(type);
    return hit;
}
}

bool RuneBonus::Has() const { return IsHaveRune(id); }

float RuneBonus::Value() const { return Has() ? TableValue() : 0; }

float RuneBonus::TableValue() const { return SpecDataController::Instance()->GetRuneSpecdata(id)->value_1; }

float RuneBonus::SecondValue() const {
    return Has() ? SpecDataController::Instance()->GetRuneSpecdata(id)->value_2 : 0;
}

bool SkinBonus::Has() const { return SkinStatSystem::GetSkinAbilityData(number)._have; }

float SkinBonus::Value() const { return SkinStatSystem::GetSkinAbilityData(number).GetValue(); }

void Slayers::Sharpen(HitInfo& hit) const {
    hit._monsterDamagePer += monsters.Share();
    hit._bossDamagePer += bosses.Share();
}

const AbilitySpecData& AbilityRow(eAbilityType type) {
    return SpecDataController::Instance()->GetAbilitySpecDatas().at(size_t(type));
}

bool IsTwinActive(eAbilityType twin) { return GetIsCardAbility(int(twin), /*convertCard=*/false); }

HitInfo AbilityHit(Entity& caster, eAbilityType type) {
    return ScaledHit(caster, type, Utils::fromTable, Utils::fromTable);
}

HitInfo TwinsExtraHit(Entity& caster, eAbilityType twin) {
    return ScaledHit(caster, twin, AbilityRow(twin).value_1, AbilityRow(twin).value_2);
}

void GrantFury(Entity& hero, RuneBonus rune) {
    if (!rune.Has()) return;
    hero._ccEntity->PushBuff({._rNo = rune.id,
                              ._ccType = eCCType::DamagePerUp,
                              ._duration = rune.Value(),
                              ._value1 = rune.SecondValue() * .01f});
}

void GrantDodge(Entity& hero, RuneBonus rune) {
    if (!rune.Has()) return;
    hero._ccEntity->PushBuff({._rNo = rune.id,
                              ._ccType = eCCType::DodgePerNesting,
                              ._duration = rune.Value(),
                              ._value1 = rune.SecondValue()});
}

HitInfoPoison AgainstPoisoned(RuneBonus rune) {
    return {._addDamageNeedCnt = rune.Count(), ._addDamagePer = 1 + rune.SecondValue() * .01f};
}

void SkinFury::Grant(Entity& hero) const {
    if (!percent.Has()) return;
    hero._ccEntity->PushBuff(
        {._rNo = buffNumber, ._ccType = eCCType::DamagePerUp, ._duration = seconds, ._value1 = percent.Share()});
}
}
