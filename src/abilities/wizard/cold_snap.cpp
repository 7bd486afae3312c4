// Cold Snap: a frost storm that blows where it is put. With its twin, Endless Winter, the frost comes to his target.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "falling_star.h"
#include "orvane_staff_ability_4.h"
#include "stats/cc_type.h"
#include "wizard_ability_d.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus FrostReadiesStar{61}, FrostAgainstBurning{64}, WinterSize{125};
constexpr Slayers FrostSlayers{.monsters{62}, .bosses{63}}, WinterSlayers{.monsters{126}, .bosses{127}};
constexpr SkinBonus SkinAgainstBurning{29}, FrostAgainstMonsters{32}, FrostAgainstBosses{35}, FrostCritical{56};
constexpr SkinBonus SkinFrostReadiesStar{57}, MoreSkinAgainstBurning{58}, MeteorWithFrost{78};
constexpr SkinFury FrostSkinFury{.percent{59}, .buffNumber = 921001, .seconds = 3};
}

ABILITY(NovaFreeze, .handler = &AbilityEntity::OnStaffAbility4, .twinNeedsNoAim = true, .isGreat = true)

eAbilityReturnType AbilityEntity::OnStaffAbility4(eInputType, const AbilityAim& aim) {
    auto place = AimedPlace(aim);
    if (!place) return Cancel;

    StaffAbility4(*place);
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility4(Vec2 endPos) {
    constexpr int Freeze = 2;
    RollFreeMeteor(*_entity, MeteorWithFrost);
    if (!_entity->IsSpeeching()) ShoutName(*_entity, NovaFreeze, /*seconds=*/.5f);
    RollMeteorReady(*this, SkinFrostReadiesStar.Value() + FrostReadiesStar.Value());

    bool isWinter = IsTwinActive(Card_NovaFreeze);
    HitInfo hit = AbilityHit(*_entity, isWinter ? Card_NovaFreeze : NovaFreeze);
    hit._criticalPer += FrostCritical.Value();
    hit._fontSize = 70;
    hit._fontColor = _rareAbilityColor;
    FrostSlayers.Sharpen(hit);
    WinterSlayers.Sharpen(hit);
    hit._monsterDamagePer += FrostAgainstMonsters.Share();
    hit._bossDamagePer += FrostAgainstBosses.Share();
    hit._fireDamage += FrostAgainstBurning.Share() + SkinAgainstBurning.Share() + MoreSkinAgainstBurning.Share();
    hit._ccData.push_back({eCCType::Freeze, Freeze});

    if (isWinter) {
        Node& effect = PutDown((_entity->_target ? *_entity->_target : *_entity).GetCenterPos(), "wizard_ability_4");
        Grow(effect, WinterSize.Share());
        if (auto* winter = effect.Find<WizardAbilityD>()) winter->Init(*_entity, std::move(hit));
    } else if (auto* storm = PutDown(endPos, "Orvane_Staff_Ability_4").Find<Orvane_Staff_Ability_4>()) {
        storm->Init(*_entity, std::move(hit), /*interval=*/.5f, /*times=*/8);
    }
    FrostSkinFury.Grant(*_entity);
}
}
