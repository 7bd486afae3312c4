// A sweeping slash, which strikes once all that it covers.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXRollingSlash : public Component {
public:
    void Init(Entity& entity, const HitInfo& hitInfo, bool hideParticle);

private:
    FIELDS()
};
}
