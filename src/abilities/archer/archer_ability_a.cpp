#include "archer_ability_a.h"

#include "battle/orv_pool.h"
#include "effects/strike_all.h"

namespace Orvane {
COMPONENT(ArcherAbilityA)

void ArcherAbilityA::Init(Entity& entity, HitInfo hitInfo) {
    _atkColl->Init(entity);
    enabled.Start([&] { return Strike(hitInfo); });
}

Routine ArcherAbilityA::Strike(HitInfo hitInfo) {
    constexpr float FlightSeconds = .15f, LifeSeconds = 1;
    co_await Seconds(FlightSeconds);
    StrikeAll(*_atkColl, hitInfo);

    co_await Seconds(LifeSeconds - FlightSeconds);
    ORVPool::PushToPool(GetNode());
}
}
