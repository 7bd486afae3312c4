#include "fx_rolling_strike.h"

namespace Orvane {

void FXRollingStrike::Init(Entity& entity, HitInfo hitInfo) {
    _collAtk->Attack(entity, std::move(hitInfo), {.collSize = 1, .notRemove = true});
}
}
