// Checks, cooldowns, and what all casts share.
#include "ability_entity.h"

#include "ability_bonuses.h"
#include "ability_formulas.h"
#include "ability_kind.h"
#include "ability_model.h"
#include "battle/entity.h"
#include "battle/fight.h"
#include "core/chance.h"
#include "core/event_manager.h"
#include "data/save/abilities/ability_counts.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "effects/effect_controller.h"
#include "effects/fx_around_stun.h"
#include "effects/fx_bring.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"

namespace Orvane {
TRAIT(AbilityEntity)

namespace {
// Chances at each use. No cell of the mastery board teaches them at present.
constexpr MasteryNode HealChance{6}, FuryChance{7}, ReadyAgainChance{8};

bool NeedsNoAim(eAbilityType type) {
    const AbilityKind& kind = AbilityKind::Of(type);
    return kind.needsNoAim || (kind.twinNeedsNoAim && HasCardTwin(int(type)));
}
}

void AbilityEntity::OnMade() { _entity = Find<Entity>(); }

// --- Casting

eAbilityReturnType AbilityEntity::AbilityCheck(eAbilityType abilityType, bool isAuto) const {
    using enum eAbilityReturnType;
    if (Fight::StageType() == eStageType::Tutorial) return None;

    if (_entity->_updateLock) return Cancel;
    if (Fight::Instance() && !Fight::IsPlaying()) return Cancel;
    if (isAuto && !_entity->_target) return Cancel;
    if (_coolTimeList.at(size_t(abilityType)) > 0) return Cancel;
    return NeedsNoAim(abilityType) ? Use : None;
}

eAbilityReturnType AbilityEntity::OnAbility(eInputType inputType, const AbilityAim& aim) {
    auto handler = AbilityKind::Of(aim._abilityType).handler;
    bool isReady = handler && _coolTimeList[size_t(aim._abilityType)] <= 0;
    return isReady ? (this->*handler)(inputType, aim) : eAbilityReturnType::None;
}

bool AbilityEntity::IsTargetNear(const AbilityAim& aim) const { return LivingTarget() && TargetInReach(aim); }

void AbilityEntity::UseAbility(eAbilityType abilityType) {
    if (_entity->IsHero()) OrvaneGameEventManager::SendEvent(RoleActionEvent::Ability, 0);
    PlayUseSounds(abilityType);
    CoolTimeFillMax(abilityType);
    RollMastery(abilityType);

    if (!PlayerDataController::Instance()->GetGamePlayData().tutorialFinished) return;
    std::string key = UseCountKey(AbilityId(abilityType));
    FileStore().SetInt(key, FileStore().GetInt(key) + 1);
    OnEventUseAbility.Raise();
}

std::string AbilityEntity::UseCountKey(int abilityId) { return fmt::format("ability_use_count_temp_{}", abilityId); }

void AbilityEntity::PlayUseSounds(eAbilityType abilityType) const {
    const AbilityKind& kind = AbilityKind::Of(abilityType);
    ORVSound::PlaySingleSound(kind.isGreat ? "yinxiao_juese_zhongjixing_jijide" : "yinxiao_juese_nengli_jijide");

    if (HasCardTwin(int(abilityType)) && !kind.twinCallsAlike)
        ORVSound::PlaySound(fmt::format("yinxiao_juese_nengli_kapian_{}", AbilityId(abilityType)));
    else
        ORVSound::PlaySound(fmt::format("yinxiao_juese_nengli_0{:02}", int(abilityType)));
}

void AbilityEntity::RollMastery(eAbilityType abilityType) {
    constexpr float HealedShare = .05f;
    FXEntity& status = *_entity->_ccEntity;

    if (Utils::Happens(Mastery(HealChance))) HealHero(HealedShare);
    if (float dodge = Mastery(MasteryNode::DodgeAfterAbility); dodge > 0) {
        status.PushBuff({._rNo = int(MasteryNode::DodgeAfterAbility),
                         ._ccType = eCCType::DodgePerNesting,
                         ._duration = 3,
                         ._value1 = dodge});
    }
    if (Utils::Happens(Mastery(FuryChance)))
        status.PushBuff({._rNo = int(FuryChance), ._ccType = eCCType::DamagePerUp, ._duration = 4, ._value1 = .5f});
    if (Utils::Happens(Mastery(ReadyAgainChance))) ResetCoolTime(abilityType, WholeCoolTime);
}

bool AbilityEntity::CheckDirection(Vec2 direction, float least, float most, Vec2 stick) {
    float cross = direction.x * stick.y - direction.y * stick.x;
    float apart = std::abs(Vec2{Dot(direction, stick), cross}.Angle());
    return apart >= least && apart <= most;
}

AbilityEntity* AbilityEntity::OfHero() {
    RoleEntity* hero = Fight::Hero();
    return hero ? hero->Find<AbilityEntity>() : nullptr;
}

// --- Cooldowns

void AbilityEntity::OnFrame() {
    float passed = GameClock::Get().Delta();
    for (float& left : _coolTimeList)
        if (left > 0) left -= passed;
}

CoolTime AbilityEntity::GetCoolTime(eAbilityType abilityType) const {
    return {_coolTimeList.at(size_t(abilityType)), Utils::GetAbilityCoolTime(abilityType, /*cardAbilityCheck=*/true)};
}

void AbilityEntity::CoolTimeFillMax(eAbilityType abilityType) {
    _coolTimeList.at(size_t(abilityType)) = GetCoolTime(abilityType).full;
}

void AbilityEntity::ResetCoolTime(eAbilityType abilityType, float cool) {
    float& left = _coolTimeList.at(size_t(abilityType));
    left = cool == WholeCoolTime ? 0 : left - cool;
}

void AbilityEntity::AllAbilityCoolTimeReset() {
    for (const auto& object : std::exchange(_abilityObjList, {}))
        if (object) object->RemoveObject();

    _coolTimeList.fill(0);
}

bool AbilityEntity::IsAllCoolTimeInProgress() {
    AbilityEntity* abilities = OfHero();
    if (!abilities || Fight::Hero()->_weaponType == eWeaponClass::None) return false;

    int first = (int(Fight::Hero()->_weaponType) - 1) * AbilitiesOfOneClass;
    auto ofHisClass = std::span(abilities->_coolTimeList).subspan(size_t(first), AbilitiesOfOneClass);
    return std::ranges::all_of(ofHisClass, [](float left) { return left > 0; });
}

void AbilityEntity::RemoveAbilityObj(const AbilityModel& abilityModel) {
    std::erase_if(_abilityObjList, [&](const auto& object) { return !object || object == &abilityModel; });
}

// --- Relics

void AbilityEntity::RelicsAbilityBring() {
    Node& effect = EffectController::CreateFx("FXBring");
    effect.SetWorldPosition(_entity->GetPosition());
    if (auto* ring = effect.Find<FXBring>()) ring->Init(*_entity);
}

void AbilityEntity::RelicsAbilityAroundStun() {
    Node& effect = EffectController::CreateFx("FXAroundStun");
    effect.SetWorldPosition(_entity->GetPosition());
    if (auto* ring = effect.Find<FXAroundStun>()) ring->Init(*_entity);
}

// --- For the casts of all classes

std::optional<AbilityEntity::Bearing> AbilityEntity::TargetInReach(const AbilityAim& aim) const {
    if (!_entity->_target) return {};

    Vec2 way = _entity->_target->GetPosition() - _entity->GetPosition();
    if (way.Length() > AbilityKind::Of(aim._abilityType).reach(aim)) return {};
    return Bearing{way.Normalized(), way.Length()};
}

Entity* AbilityEntity::LivingTarget() const {
    Entity* target = _entity->_target.Get();
    return target && target->IsActive() && !target->IsDeath() ? target : nullptr;
}

std::optional<Vec2> AbilityEntity::AimedPlace(const AbilityAim& aim) const {
    Entity* target = LivingTarget();
    if (!aim.IsAtRest() || !target) return _entity->GetCenterPos() + aim.Direction * aim._range;
    if (!TargetInReach(aim)) return {};
    return target->GetPosition();
}

Vec2 AbilityEntity::AimedAnywhere(const AbilityAim& aim) const {
    Vec2 direction = aim.Direction;
    if (aim.IsAtRest() && _entity->_target) {
        Random& random = GameLoop::Get().random;
        direction = Vec2{float(random.Range(-10, 10)), float(random.Range(-10, 10))}.Normalized();
    }
    return _entity->GetPosition() + direction * aim._maxSize;
}

// It leaves from his middle, so that is where he aims from.
Vec2 AbilityEntity::ShotAt(const AbilityAim& aim) const {
    Entity* target = LivingTarget();
    return aim.IsAtRest() && target ? target->GetCenterPos() : _entity->GetCenterPos() + aim.Direction.Normalized();
}

void AbilityEntity::Later(float seconds, std::function<void()> step) {
    After(seconds, [step = std::move(step)] {
        if (!Fight::IsHeroAway()) step();
    }).Of(*this);
}

int AbilityEntity::SideOf(Vec2 place) const { return place.x < _entity->GetPosition().x ? -1 : 1; }

void AbilityEntity::LockHero(int direction) {
    _entity->_updateLock = true;
    _entity->SetDirection(direction);
}

void AbilityEntity::UnlockHero() {
    _entity->SetActiveTrail(false);
    _entity->SetAnimation(eState::Idle, {.force = true});
    _entity->LetGo();
}

void AbilityEntity::Swing(float speed) {
    _entity->SetAnimation(eState::Attack, {.loop = false, .timeScale = speed, .force = true});
}

void AbilityEntity::StrikePose(int direction, Pose pose) {
    LockHero(direction);
    Swing(pose.speed);
    if (pose.hasTrail) _entity->SetActiveTrail(true);
    Later(pose.seconds, [this] { UnlockHero(); });
}

void AbilityEntity::Dash(Vec2 endPos, std::function<void()> onArrival) {
    constexpr float Speed = 70, MostSeconds = .4f;
    LockHero(SideOf(endPos));
    Swing();
    _entity->SetActiveTrail(true);
    if (!_entity->ForceMove(endPos, Speed, MostSeconds, onArrival)) onArrival();
}

void AbilityEntity::HealHero(float share) {
    _entity->Heal(ToWhole<int64_t>(float(_entity->GetMaxHp()) * share), "FXHeal");
}
}
