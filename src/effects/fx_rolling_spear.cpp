#include "fx_rolling_spear.h"

#include "abilities/ability_bonuses.h"
#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(FXRollingSpear)

float FXRollingSpear::Growth() {
    constexpr RuneBonus Size{40};
    constexpr SkinBonus SkinSize{19};
    return Size.Share() + SkinSize.Share();
}

// No two look alike.
void FXRollingSpear::OnEnabled() {
    constexpr float MostAside = .2f * DegreesPerRadian;
    float turn = GameLoop::Get().random.Range(-MostAside, MostAside);
    for (auto& spear : _particle) spear->GetNode().SetRotation(turn);
}

void FXRollingSpear::Toss(Entity& entity, HitInfo hitInfo, float rotateValue) {
    constexpr float MostAstray = 30;
    GetNode().SetRotation(rotateValue + GameLoop::Get().random.Range(-MostAstray, MostAstray));
    GetNode().SetScale(1 + Growth());
    Init(entity, std::move(hitInfo));
}
}
