// What Falling Star shares with the staff's other abilities, after which one may fall for free or be ready at once, and
// with the ground that burns after it.
#pragma once
#include "abilities/ability_bonuses.h"

namespace Orvane {

class AbilityEntity;

constexpr SkinBonus MeteorAfterFrost{79};

void RollFreeMeteor(Entity& caster, SkinBonus chance);  // on any enemy; no cooldown begins
void RollMeteorReady(AbilityEntity& abilities, float percent);
void ChillMeteor(HitInfo& hit);  // more against the frozen
}
