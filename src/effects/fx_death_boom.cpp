#include "fx_death_boom.h"

#include "battle/collider_attack_controller.h"
#include "battle/fight.h"
#include "camera_shake.h"

namespace Orvane {
COMPONENT(FXDeathBoom)

void FXDeathBoom::Init(Entity& target, const HitInfo& hit) {
    constexpr float Radius = 3.5f, ShakeSeconds = .25f, ShakeStrength = .25f;
    Utils::StartNewEarthQuake(ShakeSeconds, /*delay=*/0, ShakeStrength);
    GetNode().SetActive(true);

    Entity* hero = Fight::Hero();
    if (auto* area = hero ? ColliderAttackController::CreateCollider(*hero, hit, {.collSize = Radius}) : nullptr)
        area->GetNode().SetWorldPosition(target.GetCenterPos());
}
}
