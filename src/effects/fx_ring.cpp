#include "fx_ring.h"

#include "battle/orv_pool.h"
#include "camera_shake.h"
#include "engine/time/game_clock.h"

namespace Orvane {

void FXRing::Open(Entity& entity) {
    constexpr float LifeSeconds = .35f;
    GetNode().SetActive(true);
    _atkColl->Init(entity);
    Utils::StartNewEarthQuake(/*duration=*/.2f, /*delay=*/0, /*factor=*/.15f);

    After(LifeSeconds, [this] {
        OnClosing();
        ORVPool::PushToPool(GetNode());
    }).Of(*this);
}

void FXRing::OnFrame() {
    constexpr float NearEnough = 1.5f;
    if (_moveSpeed == 0) return;

    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath()) continue;
        Vec2 way = GetNode().WorldPosition() - unit->GetPosition();
        if (way.Length() <= NearEnough) continue;

        unit->GetNode().SetPosition(unit->GetPosition() + way.AtMost(_moveSpeed * GameClock::Get().Delta()));
        unit->RefreshOrder();
    }
}
}
