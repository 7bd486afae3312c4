// How an enemy enters the field, chases and attacks.
#include "entity_enemy.h"

#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "emissive.h"
#include "engine/time/game_clock.h"
#include "field/follower_controller.h"
#include "fight.h"
#include "orv_entity.h"
#include "orv_pool.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(EntityEnemy)

namespace {
constexpr float ShadowFirstSeconds = .1f, FadeInSeconds = .15f;
constexpr float LandingShakeSeconds = .4f, LandingShake = .25f;
}

// --- Coming and going

void EntityEnemy::OnEnabled() {
    Entity::OnEnabled();
    auto follower = FollowerController::Instance();
    if (!follower) return;

    follower->offsetCorrecterList.push_back(GetNode());
    if (IsBoss() && follower->offsetCorrecterList.size() == 1) follower->FaceEnemies();
}

void EntityEnemy::OnDisabled() {
    _fadeIn.Kill();
    if (_skeleton) {
        _skeleton->Clear();
        SetAnimation(eState::Idle);
    }

    if (auto follower = FollowerController::Instance()) std::erase(follower->offsetCorrecterList, &GetNode());
    Entity::OnDisabled();
}

void EntityEnemy::ResetEntity() {
    Entity::ResetEntity();
    _atkCollTarget = nullptr;
    _isStoneTarget = false;
    _target = Fight::Hero();
    UpdateTargetLook();

    SetSkeletonColor(White.WithAlpha(0));
    _hpBar->_tsRoot->Swell(0);  // until the figure is there; not its status, whose effects would stay flat
    enabled.Start([this] { return Enter(); });
}

// It ends when the unit is switched off: a boss that is made ahead and hidden is weakened only once.
Routine EntityEnemy::Enter() {
    co_await Seconds(ShadowFirstSeconds);
    if (IsDeath()) co_return;

    if (_skeleton) _skeleton->PlayOver("Spawn");
    _fadeIn = Animate(White.WithAlpha(0), White, FadeInSeconds, [this](Color color) { SetSkeletonColor(color); });
    _fadeIn.Of(*this);
    Weaken();
    LetGo();

    co_await Seconds(_fallSeconds);
    _hpBar->_tsRoot->Swell(1);
    if (IsDeath() || _landingFx.empty()) co_return;

    EffectController::CreateFx(_landingFx).SetWorldPosition(GetPosition());
    if (IsBoss()) Utils::StartNewEarthQuake(LandingShakeSeconds, /*delay=*/0, LandingShake);
}

void EntityEnemy::Weaken() {
    float factor = 1 - Mastery(IsBoss() ? MasteryNode::BossWeakenPer : MasteryNode::MonsterWeakenPer) * .01f;
    factor -= Relic(IsBoss() ? RelicEffect::BossWeakenPer : RelicEffect::MonsterWeakenPer) * .01f;
    if (factor != 1) _stats.attack_damage = ToWhole<int64_t>(std::max(factor, 0.f) * float(_stats.attack_damage));
}

// --- Chasing

void EntityEnemy::SetStoneTarget(Entity& stone) {
    _isStoneTarget = true;
    _target = stone;
}

void EntityEnemy::EntityUpdate() {
    if (Fight::IsHeroAway()) return SetAnimation(eState::Idle, {.force = true});

    Entity::EntityUpdate();
    if (Has(eCCType::Stun) || IsDeath() || _updateLock) return;

    UpdateTarget();
    UpdateMove();
}

void EntityEnemy::UpdateTarget() {
    if (!_isStoneTarget) {
        if (_target && _target->IsDeath() && _state == eState::Attack) SetAnimation(eState::Idle);
        if (_atkCollTarget && _atkCollTarget->IsDeath()) UpdateAttackColliderTarget();
        _target = ORVEntity::Instance()->GetTarget(*this);
    }
    UpdateTargetLook();
}

bool EntityEnemy::IsTargetInReach() const {
    return _isStoneTarget ? _target && IsContainsEntity(*_target) : bool(_atkCollTarget);
}

void EntityEnemy::UpdateMove() {
    if (_state == eState::Attack) return;

    if (IsTargetInReach()) {
        SetAnimation(eState::Attack, {.timeScale = GetAttackSpeed()});
    } else if (_target) {
        if (!_moveLock) MoveTowards(_target->GetPosition(), GameClock::Get().Delta() * GetMoveSpeed());
        SetAnimation(eState::Move);
    } else {
        SetAnimation(eState::Idle);
    }
    RefreshOrder();
}

// --- Attacking

void EntityEnemy::Attack() {
    if (!CanAttack()) return;
    if (!attackSoundName.empty()) ORVSound::PlaySingleSound(attackSoundName);
    if (!IsContainsEntity(*_target)) return;

    if (!_attackEmissive) {
        _target->BeHit(GetHitInfo());
        return;
    }

    Emissive* shot = Shoot(_emissiveName, _emissivePos.Get());
    if (!shot || attackEmissiveHitSoundName.empty()) return;

    auto& onTouch = shot->_atkColl->OnTriggerEnter;
    onTouch = [strike = onTouch, sound = attackEmissiveHitSoundName](Entity& unit) {
        strike(unit);
        ORVSound::PlaySingleSound(sound);
    };
}

Emissive* EntityEnemy::Shoot(const std::string& emissiveName, const Node* muzzle) {
    UpdateTargetLook();
    auto* shot = ORVObjectPool::Instance()->PopComponentFromPool<Emissive>(emissiveName);
    if (!shot) return nullptr;

    shot->GetNode().SetWorldPosition(PlaceOf(muzzle));
    shot->Init(*this, *_target);
    return shot;
}

Vec2 EntityEnemy::PlaceOf(const Node* muzzle) const {
    if (!muzzle) return GetPosition();
    return GetPosition() + (muzzle->WorldPosition() - GetPosition()) * Vec2{float(GetDirection()), 1};
}

// --- Being hit

bool EntityEnemy::BeHit(HitInfo& hit) {
    const Entity* hero = Fight::Hero();
    return !(hero && hero->IsDeath()) && Entity::BeHit(hit);
}

// No white flash: a crowd under a rain of blows would be nothing but white. It flinches all the same.
void EntityEnemy::BeHitEffect() {
    const RoleEntity* hero = Fight::Hero();
    if (hero && hero->_weaponType == eWeaponClass::Bow)
        EffectController::CreateFx("Orvane_Archer_Base_Hit", &GetNode(), *this).SetWorldPosition(GetCenterPos());
}
}
