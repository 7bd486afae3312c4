#include "entity_enemy_d.h"

#include "effects/effect_controller.h"
#include "jump_sphere.h"

namespace Orvane {
COMPONENT(EntityEnemyD)

void EntityEnemyD::Attack() {
    if (!CanAttack()) return;

    SphereThrow lob{.startPos = PlaceOf(_atkPos.Get()), .endPos = _target->GetPosition(), .size = 1, .duration = 1.5f};
    Node& effect = EffectController::CreateFx("JumpSphere");  // without an owner, as its blow lands in any case
    if (auto* sphere = effect.Find<JumpSphere>()) sphere->Init(*this, GetHitInfo(), lob);
}
}
