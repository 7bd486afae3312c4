#include "random_tile.h"

#include "engine/game_loop.h"

namespace Orvane {
TRAIT(RandomTile)

void RandomTile::OnStarted() {
    constexpr int oneIn = 3;
    constexpr float highestLift = .1f;

    Random& random = GameLoop::Get().random;
    if (random.Range(0, oneIn) != 0) return;

    GetNode().SetWorldPosition(GetNode().WorldPosition() + Vec2{0, random.Range(0.f, highestLift)});
}
}
