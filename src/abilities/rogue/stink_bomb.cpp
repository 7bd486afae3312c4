// Stink Bomb: it is thrown, and its smell poisons. With its twin, Stink Toad, a toad drops into it.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "abilities/fx_poison_ball.h"
#include "fx_poison_boom.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;
}

ABILITY(PoisonBall, .handler = &AbilityEntity::OnRogueAbility3, .twinCallsAlike = true, .growth = FXPoisonBoom::Growth)

eAbilityReturnType AbilityEntity::OnRogueAbility3(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    RogueAbility3(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::RogueAbility3(Vec2 endPos) {
    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_PoisonBall) ? Card_PoisonBall : PoisonBall);
    hit._ccData.push_back({eCCType::Poison, 1});

    Vec2 hand = _entity->GetCenterPos();
    if (auto* bomb = ShowAt(hand, "Orvane_Rogue_Ability_3").Find<FXPoisonBall>())
        bomb->InitRogue(*_entity, std::move(hit), hand, endPos);
}
}
