#include "fx_rolling_slash.h"

#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(FXRollingSlash)

// No two look alike.
void FXRollingSlash::OnEnabled() {
    auto turn = float(GameLoop::Get().random.Range(-10, 90));
    for (auto& blade : _particle) {
        blade->turn = turn;
        blade->GetNode().SetActive(true);
    }
}

void FXRollingSlash::Init(Entity& entity, HitInfo hitInfo, bool hideParticle) {
    for (auto& blade : _particle) blade->GetNode().SetActive(!hideParticle);
    FXRollingStrike::Init(entity, std::move(hitInfo));
}
}
