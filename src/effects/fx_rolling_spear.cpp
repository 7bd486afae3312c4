#include "fx_rolling_spear.h"

#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(FXRollingSpear)

// No two look alike.
void FXRollingSpear::OnEnabled() {
    constexpr float MostAside = .2f * DegreesPerRadian;
    float turn = GameLoop::Get().random.Range(-MostAside, MostAside);
    for (auto& spear : _particle) spear->GetNode().SetRotation(turn);
}

void FXRollingSpear::Init(Entity& entity, HitInfo hitInfo) {
    _collAtk->Attack(entity, std::move(hitInfo), {.collSize = 1, .notRemove = true});
}
}
