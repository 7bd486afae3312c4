/*
 * Init readies a pooled wall and starts Burn, which shows the warnings, waits out the delay, then
 * lights the flames and sets _attackDelay. That optional is the switch between the routine and
 * OnFrame: while it is empty no one is hurt, once set it counts time between ticks. As the node
 * goes back to the pool still burning, Init has to clear it before the next use.
 */
#include "ability_flame_wall.h"

#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "engine/time/game_clock.h"

namespace Orvane {
COMPONENT(AbilityFlameWall)

namespace {
constexpr float BurnSeconds = 1.1f, SecondsBetweenTicks = .15f;
constexpr float ShakeSeconds = 1, ShakeStrength = .1f;
}

void AbilityFlameWall::Init(Entity& entity, HitInfo hitInfo, float startDelay) {
    _hitInfo = std::move(hitInfo);
    _attackDelay.reset();
    for (auto& collider : _atkCollList) collider->GetNode().SetActive(false);
    for (auto& flames : _goFx) flames->SetActive(false);

    GetNode().SetActive(true);
    enabled.Start([&] { return Burn(entity._teamType, startDelay); });
}

Routine AbilityFlameWall::Burn(eTeamType team, float startDelay) {
    for (auto& mark : _goRange) mark->Show(startDelay);
    co_await Seconds(startDelay);

    Utils::StartNewEarthQuake(ShakeSeconds, /*delay=*/0, ShakeStrength);
    for (auto& flames : _goFx) flames->SetActive(true);
    for (auto& collider : _atkCollList) collider->Init(team);
    _attackDelay = 0;

    co_await Seconds(BurnSeconds);
    ORVPool::PushToPool(GetNode());
}

void AbilityFlameWall::OnFrame() {
    if (!_attackDelay) return;

    *_attackDelay += GameClock::Get().Delta();
    if (*_attackDelay < SecondsBetweenTicks) return;

    // Restarting from zero drops the overshoot: at .02 s a frame, a tick comes every eighth frame,
    // so .16 s apart.
    _attackDelay = 0;
    // A unit listed by two colliders is hit once for each in the same tick.
    for (auto& collider : _atkCollList)
        for (const Lease<Entity>& unit : collider->GetEntityList())
            if (unit) unit->BeHit(_hitInfo);
}
}
