/*
 * Starts a hurricane at the enemy's node and aims it at the target's place at that moment, without
 * following it later.
 */
#include "entity_enemy_a.h"

#include "effects/effect_controller.h"
#include "effects/fx_hurricane.h"

namespace Orvane {
COMPONENT(EntityEnemyA)

void EntityEnemyA::Attack() {
    if (!_target) return;

    Node& effect = EffectController::CreateFx("FXHurricane", &GetNode(), *this);
    if (auto* hurricane = effect.Find<FXHurricane>()) hurricane->Init(*this, _target->GetPosition());
}
}
