// Thundercloud, and Thunderstorm: a cloud that strikes whoever is below it.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "falling_star.h"
#include "fx_thunders.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus CloudReadiesStar{53}, CloudSize{56}, MoreCloudSize{118};
constexpr SkinBonus SkinCloudReadiesStar{28}, SkinCloudSize{34}, MeteorWithCloud{81};

// The shares add up rather than multiply: 0.1, 0.2 and 0 give 0.3.
float CloudGrowth() { return CloudSize.Share() + SkinCloudSize.Share() + MoreCloudSize.Share(); }
}

ABILITY(Thunder, .handler = &AbilityEntity::OnStaffAbility2, .growth = CloudGrowth)

eAbilityReturnType AbilityEntity::OnStaffAbility2(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    // Without a place the cast is cancelled before UseAbility, so nothing is put down.
    if (!place) return Cancel;

    StaffAbility2(*place);
    UseAbility(aim._abilityType);
    return None;
}

// Does not call UseAbility itself; that is left to the caller.
void AbilityEntity::StaffAbility2(Vec2 endPos) {
    RollFreeMeteor(*_entity, MeteorWithCloud);

    bool isStorm = IsTwinActive(Card_Thunder);
    HitInfo hit = _entity->GetHitInfo();
    // The storm's hits carry the twin's id, which must be set before the hit is moved into the
    // cloud.
    if (isStorm) hit._abilityId = AbilityId(Card_Thunder);

    Node& effect = PutDown(endPos, isStorm ? "wizard_ability_2" : "Orvane_Staff_Ability_2");
    Grow(effect, CloudGrowth());
    if (auto* cloud = effect.Find<FXThunders>()) cloud->Init(*_entity, std::move(hit));

    // This roll readies a star through the ability entity, apart from the free meteor rolled
    // above.
    RollMeteorReady(*this, CloudReadiesStar.Value() + SkinCloudReadiesStar.Value());
}
}
