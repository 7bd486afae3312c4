// Falling Star, and Burning Star: it hits all in its crater. Whoever it burns goes on burning, and the twin's ground
// too.
#include "falling_star.h"

#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "core/chance.h"
#include "fx_meteor.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus StarSize{57}, ExtraBurns{59}, SecondStar{60}, MoreStarSize{121}, MoreExtraBurns{122};
constexpr SkinBonus SkinStarSize{30}, SkinBurns{33}, StarCritical{54}, SkinSecondStar{55};
constexpr SkinBonus StarFinalFactor{80}, StarAgainstBosses{83};

// A target beyond his range may still be caught by the edge of the crater.
float StarReach(const AbilityAim& aim) { return aim._range + FXMeteor::Radius; }

float StarGrowth() { return SkinStarSize.Share() + StarSize.Share() + MoreStarSize.Share(); }
}

ABILITY(Meteor, .handler = &AbilityEntity::OnStaffAbility3, .reach = StarReach, .growth = StarGrowth)

void RollFreeMeteor(Entity& caster, SkinBonus chance) {
    auto* abilities = caster.Find<AbilityEntity>();
    if (!abilities || !Utils::Happens(chance.Value())) return;
    if (Entity* enemy = ORVEntity::Instance()->GetRandomTarget(caster))
        abilities->StaffAbility3(enemy->GetCenterPos(), {.force = true, .notRaninMeteor = true});
}

void RollMeteorReady(AbilityEntity& abilities, float percent) {
    if (Utils::Happens(percent)) abilities.ResetCoolTime(Meteor, AbilityEntity::WholeCoolTime);
}

void ChillMeteor(HitInfo& hit) {
    constexpr RuneBonus AgainstFrozen{58}, MoreAgainstFrozen{123};
    hit._frostDamage += AgainstFrozen.Share() + MoreAgainstFrozen.Share();
}

eAbilityReturnType AbilityEntity::OnStaffAbility3(eInputType, const AbilityAim& aim) {
    Vec2 place = _entity->GetCenterPos() + aim.Direction * aim._range;
    if (aim.IsAtRest()) {
        auto target = TargetInReach(aim);
        if (!target || !LivingTarget()) return Cancel;
        place = _entity->GetPosition() + target->direction * std::min(target->distance, aim._range);
    }

    StaffAbility3(place, {});
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility3(Vec2 endPos, MeteorOptions options) {
    constexpr int UsualBurns = 4;
    constexpr float SecondStarSeconds = .3f;
    if (!options.force && Fight::IsPlaying() && Utils::Happens(SecondStar.Value() + SkinSecondStar.Value()))
        Later(SecondStarSeconds, [=, this] { ProcessStaffAbility3Hit(endPos); });

    bool burnsOn = IsTwinActive(Card_Meteor);
    HitInfo hit = AbilityHit(*_entity, burnsOn ? Card_Meteor : Meteor);
    hit._criticalPer += StarCritical.Value();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;
    if (StarFinalFactor.Has()) hit._finalDamagePer += StarFinalFactor.Value() - 1;
    hit._bossDamagePer += StarAgainstBosses.Share();
    ChillMeteor(hit);

    auto burn = std::make_shared<HitInfo>(_entity->GetHitInfo());
    burn->_damage = hit._damage;
    burn->_abilityId = AbilityId(Card_Meteor);
    int burns = UsualBurns + ExtraBurns.Count() + MoreExtraBurns.Count() + SkinBurns.Count();
    hit._ccData.push_back({eCCType::Fire, burns, std::move(burn)});

    Node& effect = PutDown(endPos, burnsOn ? "wizard_ability_3" : "Orvane_Staff_Ability_3");
    Grow(effect, StarGrowth());
    if (auto* star = effect.Find<FXMeteor>()) star->Init(*_entity, std::move(hit), options.notRaninMeteor);
}

void AbilityEntity::ProcessStaffAbility3Hit(Vec2 endPos) {
    Entity* enemy = ORVEntity::Instance()->GetRandomTarget(*_entity);
    StaffAbility3(enemy ? enemy->GetCenterPos() : endPos, {.force = true});
}
}
