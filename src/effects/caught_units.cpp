#include "caught_units.h"

namespace Orvane {

bool CaughtUnits::Has(const Entity& unit) const {
    return std::ranges::any_of(list, [&](const Caught& caught) { return caught.unit == &unit; });
}

// One that stands frozen is slowed when it thaws.
void CaughtUnits::Slow(Entity& unit, float share) const {
    if (float slow = unit.GetMoveSpeed() * share; slow > 0) unit._slowDic.try_emplace(_slowKey, slow);
}

void CaughtUnits::Unslow(Entity& unit) const { unit._slowDic.erase(_slowKey); }

void CaughtUnits::ReleaseAll() {
    for (const Caught& caught : std::exchange(list, {}))
        if (caught.unit) Unslow(*caught.unit);
}
}
