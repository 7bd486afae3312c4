// Chain lightning: one link, which strikes its unit and starts the next link at the nearest one not yet struck.
#pragma once
#include "entity.h"

namespace Orvane {

class ChainShooting : public Component {
public:
    static void CreateChainShooting(Vec2 pos, Entity& entity, Entity& targetEntity, const HitInfo& hitInfo);

private:
    FIELDS()
};
}
