#include "around_shot.h"

#include "engine/time/game_clock.h"

namespace Orvane {
COMPONENT(AroundShot)

void AroundShot::Init(Entity& entity, HitInfo hitInfo) {
    _playTime = 0;
    _hitInfo = std::move(hitInfo);
    _atkColl->Init(entity);
}

void AroundShot::OnFrame() {
    constexpr float MaxTime = 3, HitSeconds = .25f, Slowness = .6f;
    float passed = GameClock::Get().Delta();
    _playTime += passed;
    if (_playTime >= MaxTime) return;

    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath()) continue;
        _enemyList.Slow(*unit, Slowness);
        if (!_enemyList.Has(*unit)) _enemyList.list.push_back({unit, passed});
    }

    // By index: a kill may end the stage, and this list with it.
    for (size_t i = 0; i < _enemyList.list.size(); ++i) {
        auto& [unit, tickTime] = _enemyList.list[i];
        tickTime += passed;
        if (tickTime < HitSeconds || !unit || unit->IsDeath()) continue;

        tickTime = 0;
        if (!_atkColl->IsContainsEntity(*unit)) _enemyList.Unslow(*unit);
        unit->BeHit(_hitInfo);
    }
}
}
