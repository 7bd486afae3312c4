// The stars that fly to the boss's picture on the HUD when the hero skips ahead past a boss.
//
//   <FXNextBoss><Part of="target" at="290 0"/></FXNextBoss>
#pragma once
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXNextBoss : public Component {
public:
    void OnEventFX();

protected:
    void OnCreated() override;

private:
    void Launch(size_t star);

    Subscription _bossJump;

    // The stars and their targets have one parent.
    std::vector<Ref<EffectView>> _fxStars;
    std::vector<float> starDelays;  // seconds, one for each
    std::vector<Ref<Node>> _fxTweenStartTargets;
    Optional<Node> _fxTweenEndTarget;
    Ref<EffectView> _fxShine, _fxGlow;
    FIELDS(_fxStars, starDelays, _fxTweenStartTargets, _fxTweenEndTarget, _fxShine, _fxGlow)
};
}
