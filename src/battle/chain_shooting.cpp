#include "chain_shooting.h"

namespace Orvane {
COMPONENT(ChainShooting)

void ChainShooting::CreateChainShooting(Vec2, Entity&, Entity&, const HitInfo&) {
    // TODO: strike the target and jump on.
}
}
