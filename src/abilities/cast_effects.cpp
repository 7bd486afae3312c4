#include "cast_effects.h"

#include "ability_bonuses.h"
#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"

namespace Orvane {
namespace {
void FadeGround(float darkness) {
    if (auto game = Fight::Instance()) game->AbilityFade(darkness, /*duration=*/.25f);
}
}

Node& ShowOn(Entity& hero, const std::string& fxName, float seconds) {
    Node& effect = EffectController::CreateFx(fxName, &hero.GetNode(), seconds);
    effect.SetWorldPosition(hero.GetCenterPos());
    return effect;
}

Node& ShowAt(Vec2 place, const std::string& fxName) {
    Node& effect = EffectController::CreateFx(fxName);
    effect.SetWorldPosition(place);
    return effect;
}

Node& PutDown(Vec2 place, const std::string& fxName) {
    Node& effect = ORVObjectPool::Instance()->PopFromPool(fxName);
    effect.SetWorldPosition(place);
    effect.SetScale(1);
    effect.SetActive(true);
    return effect;
}

void Grow(Node& effect, float share) { effect.SetScale(effect.Scale() * (1 + share)); }

void Tremble(float strength) { Utils::StartNewEarthQuake(/*duration=*/strength, /*delay=*/0, strength); }

void ShoutName(Entity& hero, eAbilityType ability, float seconds) {
    hero.Shout(fmt::format("ability_{}", AbilityId(ability)), seconds);
}

void DimGround() { FadeGround(/*darkness=*/.5f); }

void LightGround() { FadeGround(/*darkness=*/0); }
}
