#include "fx_poison_explo.h"

#include "battle/collider_attack_controller.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(FXPoisonExplo)

void FXPoisonExplo::Init(Entity& entity, HitInfo hitInfo) {
    ORVSound::PlaySound("yinxiao_juese_zhongjixing_002");
    _goFxBoom->SetActive(false);
    enabled.Start([&] { return ProcessCollider(entity, hitInfo); });
}

Routine FXPoisonExplo::ProcessCollider(Lease<Entity> entity, HitInfo hitInfo) {
    co_await Seconds(1);
    _goFxBoom->SetActive(true);
    Utils::StartNewEarthQuake(/*duration=*/.5f, /*delay=*/0, /*factor=*/.35f);
    if (auto* area =
            ColliderAttackController::CreateCollider(*entity, hitInfo, {.collSize = 4, .hitFxName = "FXRedHit"}))
        area->GetNode().SetWorldPosition(GetNode().WorldPosition());

    co_await Seconds(1);
    ORVPool::PushToPool(GetNode());
}
}
