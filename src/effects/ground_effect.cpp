#include "ground_effect.h"

#include "effect_controller.h"
#include "engine/drawing/painter.h"

namespace Orvane {
COMPONENT(GroundEffect)

namespace {
float StrengthNow() {
    constexpr float atFullStrength = 2;
    auto effects = EffectController::Instance();
    return effects ? std::sqrt(atFullStrength / std::max(float(effects->onTheGround), atFullStrength)) : 1;
}
}

void GroundEffect::OnEnabled() {
    EffectView::OnEnabled();
    if (auto effects = EffectController::Instance()) ++effects->onTheGround;
    _strength = StrengthNow();
}

void GroundEffect::OnDisabled() {
    if (auto effects = EffectController::Instance()) --effects->onTheGround;
}

// Softly, or all that lies there would flicker whenever something comes or goes.
void GroundEffect::OnFrame() {
    constexpr float perSecond = 4;
    EffectView::OnFrame();
    _strength = std::lerp(_strength, StrengthNow(), std::min(Delta() * perSecond, 1.f));
}

void GroundEffect::OnDraw(Painter& painter) {
    auto kept = painter.Keep();
    painter.now.alpha *= _strength;
    EffectView::OnDraw(painter);
}
}
