#include "firepit_area.h"

#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "master_arena.h"

namespace Orvane {
COMPONENT(FirepitArea)

void FirepitArea::OnSpawnFirepitArea() {
    enabled.Start([this] { return Burn(); });
}

// It may open under the hero's feet, and kills in three seconds: he gets the time to step out.
Routine FirepitArea::Burn() {
    constexpr float kindlingSeconds = 1.5f, tickSeconds = .025f;
    _flames->SetActive(false);
    co_await _warning->Show(kindlingSeconds);

    _flames->SetActive(true);
    while (true) {
        co_await Seconds(tickSeconds);
        Scorch();
    }
}

void FirepitArea::Scorch() const {
    constexpr int ticksToDeath = 100;
    Vec2 middle = GetNode().Position();
    for (const auto& unit : ORVEntity::Instance()->GetTargetsInRange(middle, range))
        if (unit && !unit->_ccProtected && unit != MasterArena::Instance()->master)
            unit->BeHit({._damage = unit->GetMaxHp() / ticksToDeath});

    Entity& hero = *Fight::Hero();
    if (Distance(hero.GetPosition(), middle) < range)
        hero.BeHit({._damage = hero.GetMaxHp() / ticksToDeath, ._trueDamage = true});
}
}
