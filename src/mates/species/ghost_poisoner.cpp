#include "ghost_poisoner.h"

#include "effects/fx_around_poison.h"

namespace Orvane {

void GhostPoisoner::LayArea(const std::string& name, int percent, float defDecrease) {
    if (!Target()) return;
    GhostEntity::OnAction();

    Node& made = CreateOwnFx(name, Target()->GetPosition());
    made.SetScale(AreaScale());
    if (auto* area = made.Find<FXAroundPoison>())
        area->Init(*_entity, MateHit(percent, Color::Hex(0xFF9EE0)), *this, defDecrease);
}
}
