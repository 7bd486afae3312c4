#include "ghost_striker.h"

#include "battle/collider_attack_controller.h"

namespace Orvane {

void GhostStriker::OnRefresh() {
    GhostEntity::OnRefresh();

    Node& aura = *((*_entity).*GetLook().aura);
    aura.SetActive(true);
    aura.SetScale(AreaScale());
}

void GhostStriker::OnAction() {
    constexpr float Radius = 4;
    Look look = GetLook();
    HitInfo hit = MateHit(Percent(), look.fontColor);
    if (auto* area = ColliderAttackController::CreateCollider(*_entity, std::move(hit), {.collSize = Radius}))
        area->GetNode().SetWorldPosition(_entity->GetCenterPos());

    CreateOwnFx(look.wave, _entity->GetPosition());
    Gesture();
}

void GhostStriker::OnDisabled() {
    if (Ref<Node> aura = _entity ? (*_entity).*GetLook().aura : Ref<Node>()) aura->SetActive(false);
    GhostEntity::OnDisabled();
}
}
