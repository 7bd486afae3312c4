#include "mate_entity.h"

#include "battle/costume.h"
#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "battle/role_arrow_emissive.h"
#include "core/main_controller.h"
#include "effects/effect_controller.h"

namespace Orvane {
COMPONENT(MateEntity)

void MateEntity::EntityUpdate() {
    if (!MainController::Instance()->Initialized || Fight::IsHeroAway()) return;

    Entity::EntityUpdate();
    if (IsDeath()) return;
    UpdateTarget();
    if (!_updateLock) UpdateMove();
}

void MateEntity::UpdateTarget() {
    _target = ORVEntity::Instance()->GetTarget(*this);
    if (!_updateLock) UpdateTargetLook();
}

void MateEntity::UpdateMove() { SetAnimation(eState::Attack, {.timeScale = GetAttackSpeed()}); }

void MateEntity::Attack() {
    if (_updateLock || !_target) return;

    Node& made = EffectController::CreateFx("FXFrozenOrbArrow", nullptr, *this);
    made.SetParent(&ORVObjectPool::Instance()->GetNode());
    made.SetWorldPosition(GetCenterPos());
    if (auto* arrow = made.Find<RoleArrowEmissive>())
        arrow->InitGuidShot(*this, GetHitInfo(Blow::BaseAttack), _target->GetCenterPos());
}

void MateEntity::SetSpine() {
    if (!_skeleton) return;

    _skeleton->SetPuppet(Utils::GetSkeletonDataAsset(eWeaponClass::Greatsword));
    SetAnimation(_state == eState::Attack ? eState::Idle : _state, {.force = true});
}
}
