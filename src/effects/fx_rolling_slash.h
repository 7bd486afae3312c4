// One round of the greatsword.
#pragma once
#include "fx_rolling_strike.h"

namespace Orvane {

class FXRollingSlash : public FXRollingStrike {
public:
    void Init(Entity& entity, HitInfo hitInfo, bool hideParticle);

protected:
    void OnEnabled() override;

private:
    FIELDS_OF(FXRollingStrike)
};
}
