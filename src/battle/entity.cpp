// A unit's life: reset, steps, healing and death, and the stats that it fights with.
#include "entity.h"

#include <sstream>

#include "abilities/ability_entity.h"
#include "core/main_controller.h"
#include "effects/effect_controller.h"
#include "effects/fx_death_boom.h"
#include "effects/orv_sound.h"
#include "fight.h"
#include "orv_entity.h"
#include "orv_pool.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/title_stat_system.h"
#include "wall.h"

namespace Orvane {
COMPONENT(Entity)

namespace {
// What a relic gives while all the hero's abilities are cooling down.
float WhileCoolingDown(RelicEffect effect) {
    float value = Relic(effect);
    return value != 0 && AbilityEntity::IsAllCoolTimeInProgress() ? value : 0;
}
}

void ParseField(const std::string& text, Stat& stats) {
    std::istringstream words(text);
    float value = 0;
    for (std::string key; words >> key;) {
        if (!Stat::IsStatValue(key) || !(words >> value))
            throw std::runtime_error("'" + key + "' is no stat with a number behind it");
        stats.SetValueByKey(key, value);
    }
}

// --- Life

void Entity::OnCreated() {
    _ccEntity->_entity = this;
    _hpBar->Init(*this);
    if (_hitColl) _hitColl->Init(*this);
    SkeletonAddEvent();

    _atkColl->OnTriggerEnter = [this](Entity& other) { OnAttackColliderTriggerEnter(other); };
    _atkColl->OnTriggerExit = [this](Entity& other) { OnAttackColliderTriggerExit(other); };
    _atkColl->Init(*this);
}

void Entity::OnEnabled() {
    auto root = MainController::Instance();
    if (root->Initialized)
        ResetEntity();
    else
        HearWhileEnabled(root->OnGameInitialized, [this] { ResetEntity(); });
}

void Entity::OnDisabled() {
    EndSpeeches();
    ExtendBehaviour::OnDisabled();
}

void Entity::ResetEntity() {
    animationLock = false;
    updateDirectionLock = false;
    _reflectHitInfo = nullptr;
    _protectPer = 0;
    ForceMoveEnd();

    _protected = false;
    _slowDic.clear();
    _moveLock = false;
    _updateLock = ORVEntity::LockEntities();

    _hp = GetMaxHp();
    _goShadow->SetActive(true);
    _hpBar->GetNode().SetActive(true);
    RefreshHealthPointBar();
    if (_hitColl) _hitColl->GetNode().SetActive(true);

    _fadeOut.Kill();
    _flash.Kill();
    if (_skeleton) _skeleton->fill.a = 0;
    SetAnimation(eState::Idle, {.force = true});
    SetSkeletonColor(White);
    RefreshOrder();

    enabled.Start([this] { return ManagerLoadWait(); });
}

Routine Entity::ManagerLoadWait() {
    co_await NextFrame{};
    if (!IsDeath()) ORVEntity::Instance()->PushEntity(*this);
}

void Entity::EntityUpdate() {
    if (IsDeath()) return;
    UpdateForceMove();
    UpdateHpSpd();
}

// What a unit regains is gathered by tenths of a second. Slow regeneration comes once a second, in whole points alone.
// Fast regeneration comes with each tenth, and what one leaves over goes into the next.
void Entity::UpdateHpSpd() {
    constexpr float Tenth = .1f;
    _hpSpdHealTime += GameClock::Get().Delta();
    if (_hpSpdHealTime < Tenth) return;
    _hpSpdHealTime = std::fmod(_hpSpdHealTime, Tenth);

    float perSecond = GetHpSpd();
    bool isFast = perSecond >= 10;
    _regained += perSecond * Tenth;
    if (++_tenths < 10 && !isFast) return;

    auto points = ToWhole<int64_t>(_regained);
    _regained = isFast ? _regained - float(points) : 0;
    _tenths = 0;
    Heal(points);
}

void Entity::Heal(int64_t heal, const std::string& fxName) {
    if (IsDeath() || _hp >= GetMaxHp()) return;
    if (!fxName.empty()) EffectController::CreateFx(fxName, &GetNode(), *this);
    if (heal <= 0) return;

    _hp = std::min(Plus(_hp, heal), GetMaxHp());
    RefreshHealthPointBar();
}

void Entity::CallBackDeath(std::function<void(Entity&)> handler) { HearWhileEnabled(_onDeath, std::move(handler)); }

void Entity::Death(bool force) {
    if (!force) {
        if (auto boom = _ccEntity->GetHitInfo(eCCType::DeathBoom); boom && Has(eCCType::DeathBoom)) {
            if (auto* effect = ORVObjectPool::Instance()->PopComponentFromPool<FXDeathBoom>("FXDeathBoom")) {
                effect->GetNode().SetWorldPosition(GetPosition());
                effect->Init(*this, *boom);
            }
            ORVSound::PlaySingleSound("yinxiao_gui_siwangfanrong_2");
        }
        _ccEntity->AllReset();
        _onDeath.Raise(*this);
    }

    _goShadow->SetActive(false);
    ORVEntity::Instance()->PopEntity(*this);
    _updateLock = true;
    SetAnimation(eState::Death, {.loop = false, .force = true});
    if (_hitColl) _hitColl->GetNode().SetActive(false);
}

void Entity::ForceDeath() {
    if (IsDeath()) return;

    _hp = 0;
    _hpBar->GetNode().SetActive(false);
    SetSkeletonColor({1, 1, 1, 0});
    _hpBar->RefreshHealthPointBar();  // not the boss bar, or a lost fight would look won
    Death(/*force=*/true);
}

// --- Moving

void Entity::LetGo() { _updateLock = IsDeath() || Has(eCCType::Stun) || ORVEntity::LockEntities(); }

bool Entity::ForceMove(Vec2 endPos, float moveSpeed, float moveEndTime, std::function<void()> callBack) {
    if (_forceMove) return false;
    _forceMove = {endPos, moveSpeed, moveEndTime, std::move(callBack)};
    return true;
}

void Entity::ForceMoveEnd() {
    auto ended = std::exchange(_forceMove, {});
    if (ended && ended->callBack) ended->callBack();
}

void Entity::UpdateForceMove() {
    constexpr float NearEnough = .1f;
    if (!_forceMove) return;

    float step = GameClock::Get().Delta();
    _forceMove->secondsLeft -= step;
    MoveTowards(_forceMove->end, _forceMove->speed * step);
    RefreshOrder();
    if (_forceMove && (Distance(GetPosition(), _forceMove->end) <= NearEnough || _forceMove->secondsLeft <= 0))
        ForceMoveEnd();
}

void Entity::MoveTowards(Vec2 place, float way) {
    Vec2 from = GetPosition();
    float distance = Distance(from, place);
    Vec2 wanted = distance <= way ? place : from + (place - from) * (way / distance);
    if (std::isnan(wanted.x) || std::isnan(wanted.y)) return;

    Vec2 reached = Wall::Stop(from, wanted);
    GetNode().SetPosition(reached);
    if (reached != wanted) ForceMoveEnd();
}

// --- Stats

int64_t Entity::GetMaxHp() const {
    const Stat& stat = GetStat();
    return ToWhole<int64_t>((stat.hp_per + _mateMaxHpBuff + 1) * float(stat.hp));
}

int64_t Entity::GetDamage() const {
    const Stat& stat = GetStat();
    if (!IsHero()) return stat.attack_damage;

    float inDungeon = Fight::StageType() == eStageType::Wave ? 0 : Relic(RelicEffect::DungeonAttackPer) * .01f;
    float factor = inDungeon + TitleStatSystem::GetWeaponAttackDamagePerOnEquip() * .01f +
                   TitleStatSystem::GetWeaponAttackDamagePerOnCoolTime() * .01f + (stat.attack_damage_per + 1) +
                   _ccEntity->_mateAtkUp;
    return ToWhole<int64_t>(factor * float(stat.attack_damage));
}

int64_t Entity::GetDefense() const {
    const Stat& stat = GetStat();
    auto defense = ToWhole<int64_t>((stat.defense_per + 1) * float(stat.defense));
    return IsHero() ? Plus(defense, ToWhole<int>(WhileCoolingDown(RelicEffect::DefenseWhileCoolingDown))) : defense;
}

float Entity::GetHpSpd() const {
    const Stat& stat = GetStat();
    if (!IsHero()) return stat.hp_recover_rate;
    return stat.hp_recover_rate * (1 + Relic(RelicEffect::HpRecoverSpeedPer) * .01f + stat.hp_recover_rate_per);
}

float Entity::GetAttackSpeed() const {
    float speed = GetStat().attack_speed * .01f;
    if (!IsHero()) return speed * (1 + _ccEntity->_mateAtkSpeedNesting);  // mates slow enemies by a share
    return speed + _ccEntity->_mateAtkSpeedNesting + _ccEntity->_atkSpeedNesting + _baseAttackSpeed +
           WhileCoolingDown(RelicEffect::AttackSpeedWhileCoolingDown) * .01f;
}

float Entity::GetMoveSpeed() const {
    if (_moveLock || Has(eCCType::Freeze)) return 0;

    float slowness = 0;
    for (auto& [cause, slow] : _slowDic) slowness += slow;
    float speed = GetStat().move_speed - slowness + _ccEntity->_mateMoveSpeedNesting;
    if (!IsHero()) speed *= 1 - Relic(IsBoss() ? RelicEffect::BossSlowPer : RelicEffect::MonsterSlowPer) * .01f;
    return std::max(speed, 0.f);
}
}
