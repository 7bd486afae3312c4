// What abilities, mates and relics leave on the ground. Units stand on it, and the more of it there is, the fainter it
// is.
#pragma once
#include "engine/ui/effect_view.h"

namespace Orvane {

class GroundEffect : public EffectView {
    FIELDS_OF(EffectView)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnDraw(Painter& painter) override;

private:
    float _strength = 1;
};
}
