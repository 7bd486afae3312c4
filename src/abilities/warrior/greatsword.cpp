#include "greatsword.h"

#include "abilities/ability_entity.h"
#include "battle/entity.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "stats/cc_type.h"

namespace Orvane {

void Enrage(Entity& hero, RuneBonus fury) {
    if (!fury.Has()) return;
    hero._ccEntity->PushBuff({._rNo = DashFury.id,
                              ._ccType = eCCType::DamagePerUp,
                              ._duration = fury.Value(),
                              ._value1 = fury.SecondValue() * .01f});
}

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
