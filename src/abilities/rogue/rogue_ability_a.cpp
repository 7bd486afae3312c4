#include "rogue_ability_a.h"

#include "abilities/ability_bonuses.h"

namespace Orvane {
COMPONENT(RogueAbilityA)

void RogueAbilityA::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float StrikeSeconds = .35f;
    colliderAttack->GetNode().SetActive(false);
    hitInfo._fontColor = RogueTwinColor;

    After(StrikeSeconds, [this, owner = Ref(entity), hitInfo] {
        colliderAttack->Attack(*owner, hitInfo, {.notRemove = true});
    }).Of(*this);
}
}
