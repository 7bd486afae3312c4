// A thrust, which strikes once all that it covers.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXRollingSpear : public Component {
public:
    void Init(Entity& entity, const HitInfo& hitInfo);

private:
    FIELDS()
};
}
