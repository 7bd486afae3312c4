// The hero's life: his steps, the hits that he takes, and his death.
#include "role_entity.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "fight.h"
#include "orv_entity.h"
#include "stats/cc_type.h"
#include "stats/clover_stat_system.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(RoleEntity)

namespace {
Vec2 StickDirection() {
    auto fight = Fight::Instance();
    return fight ? fight->MoveDirection().Normalized() : Vec2{};
}
}

// --- Life

void RoleEntity::OnCreated() {
    Entity::OnCreated();

    auto hearEquipment = [this] {
        EquipmentInventory& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
        Hear(inventory.OnUpdateEquipInfo, [this] { return OnEquipInfoChanged(); });
    };
    MainController::Instance()->WhenInitialized(*this, hearEquipment);
}

void RoleEntity::OnDisabled() {
    _steering.LetGo();
    Entity::OnDisabled();
}

void RoleEntity::ResetEntity() {
    bool rises = _state == eState::Death;
    if (rises) _skeleton->Clear();
    Entity::ResetEntity();
    _smokeTrail->SetActive(false);
    _smokeTrail->SetActive(true);
    _raisesDust = false;
    if (!rises) return;

    SetRoleSkeleton(_weaponType);
    _skeleton->PlayOver("Spawn");
}

const Stat& RoleEntity::GetStat() const { return HeroStat(); }

float RoleEntity::GetHpSpd() const { return Entity::GetHpSpd() * (IsJoystickMove() ? 2.f : 1.f); }

bool RoleEntity::BeHit(HitInfo& hit) {
    bool isHidden = _skeleton->color.a == 0;
    if (isHidden || _ccEntity->_protectTime > 0 || ORVEntity::Instance()->_enemyTeamList.empty() || RoleDodge())
        return false;

    if (hit._entity && hit._entity->IsBoss()) ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_gongji");
    OrvaneGameEventManager::SendEvent(RoleActionEvent::Hit, 0);
    return Entity::BeHit(hit);
}

void RoleEntity::Death(bool force) {
    if (force) _hp = 0;
    _steering.LetGo();

    Entity::Death(force);
    if (!force) ORVSound::PlaySingleSound("yinxiao_juese_siwang");
    if (!GameClock::Get().scale.IsPaused()) SlowTime();
    ORVSound::StopBgm();
}

void RoleEntity::SlowTime() {
    constexpr float Slow = .35f, SlowSeconds = .45f, EasingSeconds = .5f;
    _dying = GameClock::Get().scale.Ask(TimePriority::Death, Slow);

    _slowMotion.Kill();
    _slowMotion = Animate(Slow, Utils::GetTimeScaleGameSpeed(), EasingSeconds, [this](float now) { _dying.Set(now); })
                      .Delay(SlowSeconds)
                      .Real()
                      .Of(*this)
                      .OnComplete([this] { _dying.LetGo(); });
}

// --- Steps

void RoleEntity::EntityUpdate() {
    _steering.LetGo();
    if (!MainController::Instance()->Initialized || Fight::IsHeroAway()) return;

    Entity::EntityUpdate();
    if (IsDeath()) return;

    UpdateTarget();
    if (!_updateLock) UpdateMove();
}

void RoleEntity::UpdateTarget() {
    if (!_atkCollTarget || _atkCollTarget->IsDeath()) UpdateAttackColliderTarget();
    _target = ORVEntity::Instance()->GetTarget(*this);
    if (!_updateLock) UpdateTargetLook();
}

bool RoleEntity::IsJoystickMove() const {
    Vec2 direction = StickDirection();
    return direction.x != 0 && direction.y != 0;
}

void RoleEntity::UpdateMove() {
    if (IsJoystickMove()) {
        if (Has(eCCType::Stun)) return;
        Steer();
    } else if (_state == eState::Attack) {
        return;
    } else if (_atkCollTarget || _doubleAttackCnt != 0) {
        StartAttack();
    } else if (_target) {
        Walk(_target->GetPosition());
    } else {
        SetAnimation(eState::Idle);
    }
    Entity::UpdateMove();
}

void RoleEntity::Steer() {
    // Aiming slows the battle down only for a hero who stands.
    _steering = GameClock::Get().scale.Ask(TimePriority::Aiming, Utils::GetTimeScaleGameSpeed());

    Vec2 ahead = GetPosition() + StickDirection();
    UpdateTargetLook(ahead);
    Walk(ahead);
}

void RoleEntity::Walk(Vec2 place) {
    SetAnimation(eState::Move);
    MoveTowards(place, GetMoveSpeed() * GameClock::Get().Delta());
}

// --- What follows his movements

void RoleEntity::OnLateFrame() {
    ShowLunge();
    ShowStepDust();
    FollowWeaponTip();
}

void RoleEntity::ShowStepDust() {
    bool walks = _state == eState::Move;
    if (walks == std::exchange(_raisesDust, walks)) return;
    walks ? _stepDust->Play() : _stepDust->Stop();
}
}
