#include "greatsword.h"

#include "abilities/ability_entity.h"
#include "battle/entity.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"

namespace Orvane {

void Quake() { Utils::StartNewEarthQuake(/*duration=*/.2f, /*delay=*/0, /*factor=*/.3f); }

void AbilityEntity::WarriorCastingAction(const std::string& fxName, int direction, Vec2 pos) {
    Swing();
    Later(BladeSeconds, [=, this] { ShowWarriorEffectByName(fxName, direction, pos); });
}

Node& AbilityEntity::ShowWarriorEffectByName(const std::string& fxName, int direction, std::optional<Vec2> pos) {
    constexpr float BelowMiddle = .3f;
    Node& effect = EffectController::CreateFx(fxName);
    effect.SetWorldPosition(pos.value_or(_entity->GetCenterPos() + Vec2{float(direction) * Ahead, -BelowMiddle}));
    effect.SetScale({float(direction), 1});
    return effect;
}
}
