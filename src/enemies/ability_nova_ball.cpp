/*
 * Init starts the flight and, in the same call, sets a boom on the landing point with the flight
 * time as its warning, so that the explosion begins as the ball lands. From then on the two run
 * apart, and each returns itself to the pool.
 */
#include "ability_nova_ball.h"

#include "ability_nova_boom.h"
#include "battle/orv_pool.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(AbilityNovaBall)

namespace {
constexpr float ArcHeight = 3, FlightSeconds = 1.5f, LyingSeconds = .2f;
}

void AbilityNovaBall::Init(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos) {
    if (entity.IsDeath()) {
        ORVPool::PushToPool(GetNode());
        return;
    }

    _entity = entity;
    GetNode().SetWorldPosition(startPos);
    GetNode().SetActive(true);
    enabled.Start([&] { return Fly(endPos); });

    // The explosion has no owner: it must be seen for as long as it hurts.
    if (auto* boom = ORVObjectPool::Instance()->PopComponentFromPool<AbilityNovaBoom>(_boomName)) {
        boom->GetNode().SetWorldPosition(endPos);
        boom->Init(entity, std::move(hitInfo), FlightSeconds);
    }
}

Routine AbilityNovaBall::Fly(Vec2 endPos) {
    co_await JumpTo(GetNode(), endPos, ArcHeight, FlightSeconds);
    // The ball lies there for .2 s only while its thrower lives; otherwise it vanishes on landing.
    if (_entity && !_entity->IsDeath()) co_await Seconds(LyingSeconds);
    ORVPool::PushToPool(GetNode());
}
}
