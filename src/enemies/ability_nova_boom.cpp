/*
 * Init puts the pooled node into its starting state and runs Explode, which warns, lays an attack
 * area over its own place, and shrinks the effect before the node goes back to the pool. The area
 * is a separate object with its own timer. A thrower that is dead at Init cancels everything; one
 * that dies during the warning does not, as long as the reference still holds.
 */
#include "ability_nova_boom.h"

#include "battle/collider_attack_controller.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(AbilityNovaBoom)

namespace {
constexpr float Radius = 2.5f, SecondsBetweenHits = .1f;
}

void AbilityNovaBoom::Init(Entity& entity, HitInfo hitInfo, float time) {
    if (entity.IsDeath()) {
        ORVPool::PushToPool(GetNode());
        return;
    }

    _entity = entity;
    _goFx->SetActive(false);
    // The last use ended with the effect shrunk to 0; without this it would stay invisible.
    _goFx->SetScale(1);
    GetNode().SetActive(true);
    enabled.Start([&] { return Explode(std::move(hitInfo), time); });
}

Routine AbilityNovaBoom::Explode(HitInfo hitInfo, float time) {
    constexpr float burnSeconds = 2.4f, shrinkSeconds = .3f;
    constexpr float shakeSeconds = .8f, shakeStrength = .1f;
    co_await _goRangeRoot->Show(time);
    if (!_entity) {  // during a long talk, the pool has let its thrower go
        ORVPool::PushToPool(GetNode());
        co_return;
    }

    _goFx->SetActive(true);
    Utils::StartNewEarthQuake(shakeSeconds, /*delay=*/0, shakeStrength);
    AreaAttack burning{.collSize = Radius, .update = true, .duration = SecondsBetweenHits};
    if (auto* area = ColliderAttackController::CreateCollider(*_entity, std::move(hitInfo), burning)) {
        area->GetNode().SetWorldPosition(GetNode().WorldPosition());
        After(burnSeconds, [area] { area->RemoveCollider(); }).Of(*area);
    }

    // Runs alongside the timer of the area, so the .3 s of shrinking come after the last hit.
    co_await Seconds(burnSeconds);
    co_await ScaleTo(*_goFx, 0, shrinkSeconds);
    ORVPool::PushToPool(GetNode());
}
}
