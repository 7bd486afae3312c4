// Particles in the world or on a screen, where they lie between the panels before and behind them in the tree. They
// begin anew whenever they are shown. All that Particles can do, it can.
//
//   <EffectView effect="level-up" at="0 120"/>
//   <EffectView effect="smoke" staysBehind="true"/>
#pragma once
#include "engine/drawing/particles.h"
#include "view.h"

namespace Orvane::inline Engine {

class EffectView : public View, public Particles {
public:
    std::string effect;        // its name in assets/effects
    bool playsItself = true;   // otherwise it waits for Play
    bool staysBehind = false;  // what has come out does not follow the node
    FIELDS(effect, playsItself, staysBehind, length, lifetime, speed, turn)

    void SetEffect(const std::string& name);

protected:
    void OnMade() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDraw(Painter& painter) override;
};
}
