#include "fx_hurricane.h"

#include "battle/orv_pool.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(FXHurricane)

namespace {
constexpr float DriftSeconds = 1.9f, SecondsBetweenHits = 1;
}

void FXHurricane::Init(Entity& entity, Vec2 endPos) {
    _entity = entity;
    _atkDuration = 0;
    _atkColl->Init(entity);

    GetNode().SetParent(&ORVObjectPool::Instance()->GetNode(), /*keepWorldPlace=*/true);  // its sender walks on
    MoveWorldTo(GetNode(), endPos, DriftSeconds);
}

void FXHurricane::OnFrame() {
    _atkDuration += GameClock::Get().Delta();
    if (_atkDuration >= SecondsBetweenHits && _atkColl->IsEntityExist()) Attack();
}

void FXHurricane::Attack() {
    _atkDuration = 0;
    for (const Lease<Entity>& unit : _atkColl->GetEntityList())
        if (unit && _entity) unit->BeHit(_entity->GetHitInfo());
}
}
