#include "rogue_ability_b.h"

#include "abilities/ability_bonuses.h"

namespace Orvane {
COMPONENT(RogueAbilityB)

void RogueAbilityB::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float StrikeSeconds = .5f;
    colliderAttack->GetNode().SetActive(false);
    hitInfo._fontColor = RogueTwinColor;
    hitInfo._fontSize = 65;

    After(StrikeSeconds, [this, owner = Ref(entity), hitInfo] {
        colliderAttack->Attack(*owner, hitInfo, {.notRemove = true});
    }).Of(*this);
}
}
