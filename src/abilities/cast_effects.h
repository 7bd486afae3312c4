// What the casts of all classes show: effects at the hero or at a place, a tremble, a shout, the dimmed ground.
#pragma once
#include "battle/entity.h"
#include "effects/effect_controller.h"

namespace Orvane {

// It stands in the hero's middle, and goes where he goes.
Node& ShowOn(Entity& hero, const std::string& fxName, float seconds = EffectController::UsualSeconds);
Node& ShowAt(Vec2 place, const std::string& fxName);
// For one that has a timeline of its own, at whose end it goes back.
Node& PutDown(Vec2 place, const std::string& fxName);
void Grow(Node& effect, float share);

void Tremble(float strength = .1f);  // it lasts as many seconds as it is strong
void ShoutName(Entity& hero, eAbilityType ability, float seconds);
void DimGround();
void LightGround();
}
