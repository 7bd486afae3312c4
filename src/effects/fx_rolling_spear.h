// One thrust of the rogue's spear.
#pragma once
#include "fx_rolling_strike.h"

namespace Orvane {

class FXRollingSpear : public FXRollingStrike {
public:
    static constexpr float ThrowSpeed = 4.5f;  // of the swing of whoever tosses them
    static float Growth();                     // the share by which runes and costumes make it larger

    // One of many: it strays from its aim, and is as large as it has grown.
    void Toss(Entity& entity, HitInfo hitInfo, float rotateValue);

protected:
    void OnEnabled() override;

private:
    FIELDS_OF(FXRollingStrike)
};
}
