// How a unit builds a hit, and the pipeline in which it takes one.
#include "abilities/ability_entity.h"
#include "chain_shooting.h"
#include "core/chance.h"
#include "core/grades.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/cards/synergy.h"
#include "data/save/equipment/equipped_weapon.h"
#include "data/tables/spec_data_controller.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "entity.h"
#include "fight.h"
#include "orv_pool.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "stats/title_stat_system.h"
#include "text_damage.h"

namespace Orvane {
namespace {
constexpr int MostSparks = 10, MostNumbers = 100, MostDrainEffects = 2;
constexpr int RuneKeepsPoison = 47, RuneRenewsPoisonBurst = 48;

void ShortenCoolTime(eAbilityType ability, float seconds) {
    if (auto* abilities = AbilityEntity::OfHero()) abilities->ResetCoolTime(ability, seconds);
}

float RuneValue(int rune) { return SpecDataController::Instance()->GetRuneSpecdata(rune)->value_1; }
}

// --- Building a hit

HitInfo Entity::GetHitInfo(Blow blow) {
    HitInfo hit;
    hit._entity = this;
    hit._damage = GetDamage();
    hit._isBaseAttack = blow != Blow::Other;
    hit._isMate = blow == Blow::Mate;

    if (hit._isMate)
        hit._hpDrainMate = HeroStat().mate_blood * .01f;
    else if (IsHero())
        AddHeroBonuses(hit);
    hit._criticalPer = GetCriticalPer(hit._isBaseAttack);
    return hit;
}

void Entity::AddHeroBonuses(HitInfo& hit) const {
    using enum RelicEffect;
    float weaponLevel = float(Utils::GetEqWeaponLevel());

    hit._bossDamagePer += Relic(BossDamagePer) * .01f;
    hit._bossDamagePer += HeroStat().boss_monster_damage_per * .01f;
    if (auto area = RoleStatSystem::GetIsCardArea(eSynergy::area_2)) hit._bossDamagePer += area->val_4 * .01f;
    hit._bossDamagePer += Mastery(MasteryNode::BossDamagePer) * .01f;
    hit._bossDamagePer += Relic(BossDamagePerByWeaponLevel) * .01f * weaponLevel;
    hit._bossDamagePer += Relic(GreatBossDamagePer) * .01f;

    hit._monsterDamagePer += Relic(MonsterDamagePer) * .01f;
    hit._monsterDamagePer += HeroStat().normal_monster_damage_per * .01f;
    if (auto area = RoleStatSystem::GetIsCardArea(eSynergy::area_3)) hit._monsterDamagePer += area->val_4 * .01f;
    hit._monsterDamagePer += Mastery(MasteryNode::MonsterDamagePer) * .01f;
    hit._monsterDamagePer += Relic(MonsterDamagePerByWeaponLevel) * .01f * weaponLevel;

    hit._hpPerDamage += Relic(TargetHpDamagePer) * .01f;
    if (Utils::GetEqWeaponGrade() >= GradeS) hit._hpPerDamage += Relic(TargetHpDamagePerWithGradeS) * .01f;

    hit._hpDrain += Mastery(hit._isBaseAttack ? MasteryNode::AttackDrainPer : MasteryNode::AbilityDrainPer) * .01f;
}

float Entity::GetCriticalPer(bool isBaseAttack) const {
    float chance = GetStat().critical_rate;
    if (!IsHero()) return chance;

    if (!isBaseAttack) {
        chance += Mastery(MasteryNode::AbilityCriticalRate);
        chance += HeroStat().ability_critical_per;
        chance += Relic(RelicEffect::AbilityCriticalRate);
    }
    chance += Relic(RelicEffect::CriticalRateByWeaponLevel) * float(Utils::GetEqWeaponLevel());
    return chance + float(_ccEntity->_mate14Critical);
}

float Entity::GetCriticalDamage(const HitInfo& hit) const {
    if (!IsHero()) return 1;

    float power = GetStat().critical_power * .01f;
    float ofMates = _ccEntity->_mateCriticalDmg;
    if (hit._isBaseAttack) return TitleStatSystem::GetWeaponCriticalDamagePerOnEquip() * .01f + (power + ofMates);

    float ofAbility = HeroStat().ability_critical_damage * .01f;
    ofAbility += Relic(RelicEffect::AbilityCriticalDamageByWeaponLevel) * float(Utils::GetEqWeaponLevel()) * .01f;
    ofAbility += Relic(RelicEffect::AbilityCriticalDamage) * .01f;
    ofAbility += Mastery(MasteryNode::AbilityCriticalDamage) * .01f;
    if (hit._abilityId) ofAbility += TitleStatSystem::GetAbilityCriticalDamagePer(hit._abilityId) * .01f;
    return ofMates + (power + ofAbility);
}

// --- Taking a hit

bool Entity::RoleDodge() const { return Utils::Happens(float(_ccEntity->_dodgePerNesting)); }

bool Entity::BeHit(HitInfo& sent) {
    if (Fight::IsHeroAway() || IsDeath() || _protected || Has(eCCType::Invincible)) return false;

    HitInfo hit = sent;
    sent._hitCallBack = nullptr;

    // A reflection or a callback may kill this unit on the way. It dies once: in the hit that took its last health.
    if (hit._damage != 0 && !hit._poisonBoom) {
        ShapeDamage(hit);
        if (TakeDamage(hit)) {
            _hpBar->GetNode().SetActive(false);
            Death(/*force=*/false);
            RefreshHealthPointBar();
            return true;
        }
    }
    if (IsDeath()) return false;
    if (hit._poisonBoom && PoisonBoom(hit)) return true;

    BeHitCCData(hit._ccData);
    if (std::exchange(hit._isChainThunder, false) && hit._entity)
        ChainShooting::CreateChainShooting(GetPosition(), *hit._entity, *this, hit);
    RefreshHealthPointBar();
    return false;
}

void Entity::ShapeDamage(HitInfo& hit) {
    RuneDamageSetting(hit);
    RollCritical(hit);
    if (!hit._trueDamage) hit._damage = Minus(hit._damage, GetDefense());
    if (_ccEntity->_defDecrease != 0) hit.Scale(1 + _ccEntity->_defDecrease);
    hit._damage = std::max<int64_t>(hit._damage, 1);

    KnockBack(hit);
    BeHitEffect();
    if (_skeleton) _skeleton->PlayOver("Hit");
    BeHitHpDrain(hit);

    hit._damage = Plus(hit._damage, ToWhole<int64_t>(hit._hpPerDamage * float(_hp)));
    BeHitPoisonInfo(hit);
    if (IsHero()) hit.Scale(std::max(0.f, 1 - Mastery(MasteryNode::DamageTakenPer) * .01f - _protectPer));
    if (float more = hit._isMate ? Relic(RelicEffect::MateDamagePer) : 0; more != 0) hit.Scale(1 + more * .01f);

    if (auto reflection = _reflectHitInfo; reflection && hit._entity) hit._entity->BeHit(*reflection);
    BeHitAreaSynergy(hit);
}

// True: it took the last health.
bool Entity::TakeDamage(HitInfo& hit) {
    if (IsDeath()) return false;

    if (hit._forceNormalMonsterDeath && IsMonster()) {
        _hp = 0;
    } else {
        BeHitTextDamage(hit);
        _hp = std::max<int64_t>(0, _hp - _ccEntity->AbsorbByShield(hit._damage));
    }
    bool kills = _hp == 0;

    if (hit._hitCallBack) hit._hitCallBack();
    CallBackBeHit.Raise(*this);
    return kills && _hp == 0;
}

void Entity::RuneDamageSetting(HitInfo& hit) const {
    auto raise = [&](bool applies, float share) {
        if (applies && share != 0) hit.Scale(1 + share);
    };
    raise(Has(eCCType::Freeze) || Has(eCCType::Stun) || _moveLock, hit._moveNotDamage);
    raise(Has(eCCType::Freeze), hit._frostDamage);
    raise(Has(eCCType::Fire), hit._fireDamage);
    raise(IsMonster(), hit._monsterDamagePer);
    raise(IsBoss(), hit._bossDamagePer);
}

void Entity::RollCritical(HitInfo& hit) const {
    hit._isCritical = Utils::Happens(hit._criticalPer);
    if (hit._isCritical && hit._entity) hit.Scale(hit._entity->GetCriticalDamage(hit));
}

void Entity::KnockBack(const HitInfo& hit) {
    constexpr float Speed = 30, Duration = .1f;
    if (_ccProtected || hit._knockBackValue == 0 || !hit._entity) return;

    Vec2 away = (GetPosition() - hit._entity->GetPosition()).Normalized();
    bool starts = ForceMove(GetPosition() + away * hit._knockBackValue, Speed, Duration, [this] {
        LetGo();
        if (!IsDeath()) SetAnimation(eState::Idle);
    });
    if (!starts) return;

    _updateLock = true;
    SetAnimation(eState::Stun, {.timeScale = 5});
}

void Entity::BeHitHpDrain(const HitInfo& hit) {
    float share = hit._isMate ? hit._hpDrainMate : hit._hpDrain;
    if (share == 0 || !hit._entity) return;

    bool isShown = ORVObjectPool::BloodHealCnt() < MostDrainEffects;
    hit._entity->Heal(ToWhole<int64_t>(share * float(hit._damage)), isShown ? "FXBloodHeal" : "");
}

void Entity::BeHitPoisonInfo(HitInfo& hit) const {
    const HitInfoPoison& rules = hit._poisonInfo;
    int stacks = _ccEntity->GetCnt(eCCType::Poison);
    if (rules._addDamageNeedCnt != 0 && stacks >= rules._addDamageNeedCnt) hit.Scale(rules._addDamagePer);
    if (rules._coolResetNeedCnt != 0 && stacks >= rules._coolResetNeedCnt)
        ShortenCoolTime(rules._coolResetType, rules._coolValue);
}

// What the monster cards of two lands do to the wounded.
void Entity::BeHitAreaSynergy(HitInfo& hit) const {
    if (IsHero()) return;

    if (IsMonster()) {
        auto finishing = RoleStatSystem::GetIsCardArea(eSynergy::area_2);
        if (Utils::Happens(hit._forceNormalMonsterDeathPercent) || (finishing && GetHpPer() <= finishing->val_4 / 100))
            hit._forceNormalMonsterDeath = true;
    }

    if (auto pressing = RoleStatSystem::GetIsCardArea(eSynergy::area_3);
        pressing && GetHpPer() <= pressing->val_4 / 100)
        hit.Scale(pressing->val_5 + hit._finalDamagePer);
    else if (hit._finalDamagePer > 0)
        hit.Scale(1 + hit._finalDamagePer);
}

void Entity::BeHitTextDamage(const HitInfo& hit) {
    if (IsEnemy()) {
        if (ORVObjectPool::EnemyHitFxCnt() < MostSparks) {
            Node& spark = EffectController::CreateFx(hit._fx.empty() ? "FXAttack_Hit" : hit._fx);
            spark.SetScale({float(-GetDirection()), 1});
            spark.SetWorldPosition(GetCenterPos());
        }
        ORVSound::PlaySingleSound(hit._isCritical ? "yinxiao_juese_gongji_pipande" : "yinxiao_juese_gongji_putongde");
    }
    if (ORVObjectPool::DamageTxtCnt() < MostNumbers) ShowTextDamage(hit);
}

void Entity::ShowTextDamage(const HitInfo& hit) {
    constexpr Vec2 fan[]{{-.5f, 0}, {.5f, .25f}, {-.3f, .6f}, {.7f, .85f}, {-.7f, 1.2f}, {.3f, 1.45f}};
    _numberPlace = (_numberPlace + 1) % std::size(fan);

    TextDamage::Look look{.isCritical = hit._isCritical, .isWound = IsHero()};
    if (hit._fontSize != 0) look.fontSize = hit._fontSize;
    if (const Entity* attacker = hit._entity.Get()) {
        look.color = attacker->IsEnemy() ? TextDamage::Hurt : hit._fontColor;
        look.direction = attacker->GetPosition().x > GetPosition().x ? -1 : 1;
    }
    TextDamage::CreateTextDamage(hit._damage, _tsDamageTxtPos->WorldPosition() + fan[_numberPlace], look);
}

// True: the burst killed.
bool Entity::PoisonBoom(const HitInfo& hit) {
    int stacks = _ccEntity->GetCnt(eCCType::Poison);
    if (stacks <= 0) return false;

    HitInfo burst = hit;
    burst._poisonBoom = false;
    burst._fontSize = 70;
    burst._fontColor = {1, 0, .6627451f, 1};
    if (__builtin_mul_overflow(hit._damage, stacks, &burst._damage)) burst._damage = INT64_MAX;

    // What the stacks add counts before they are gone.
    BeHitPoisonInfo(burst);
    burst._poisonInfo = {};

    if (IsHaveRune(RuneRenewsPoisonBurst) && stacks >= ToWhole<int>(RuneValue(RuneRenewsPoisonBurst)))
        ShortenCoolTime(eAbilityType::PoisonExplo, AbilityEntity::WholeCoolTime);
    float kept = IsHaveRune(RuneKeepsPoison) ? RuneValue(RuneKeepsPoison) : 0;
    _ccEntity->ResetData(eCCType::Poison, ToWhole<int>(kept * float(stacks) / 100));

    return BeHit(burst);
}

void Entity::BeHitCCData(const std::vector<CCData>& statuses) {
    for (const CCData& status : statuses) {
        _ccEntity->PushCnt(status._ccType, status._cnt);
        _ccEntity->PushHitInfo(status._ccType, status._hitInfo);
    }
}
}
