#include "ground_effect.h"

#include "effect_controller.h"
#include "engine/drawing/painter.h"

namespace Orvane {
COMPONENT(GroundEffect)

void GroundEffect::OnEnabled() {
    EffectView::OnEnabled();
    if (auto effects = EffectController::Instance()) ++effects->onTheGround;
}

void GroundEffect::OnDisabled() {
    if (auto effects = EffectController::Instance()) --effects->onTheGround;
}

void GroundEffect::OnDraw(Painter& painter) {
    constexpr float atFullStrength = 2;
    auto kept = painter.Keep();
    if (auto effects = EffectController::Instance(); effects && float(effects->onTheGround) > atFullStrength)
        painter.now.alpha *= std::sqrt(atFullStrength / float(effects->onTheGround));
    EffectView::OnDraw(painter);
}
}
