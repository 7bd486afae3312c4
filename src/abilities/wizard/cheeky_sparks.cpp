// Cheeky Sparks: guided bolts that freeze. With its twin, Hot and Cold, others come that burn.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/role_arrow_emissive.h"
#include "core/angles.h"
#include "core/chance.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus ExtraSparks{49}, SparksHeal{50}, MoreExtraSparks{51};
constexpr RuneBonus ExtraHotSparks{113}, SparkCritical{114}, SparkFury{115}, SparksHasten{116};

bool HasFoe(const Entity& hero) { return !hero.IsDeath() && hero._target; }

HitInfo SparkHit(Entity& hero) {
    HitInfo hit = AbilityHit(hero, IsTwinActive(Card_ThunderDash) ? Card_ThunderDash : ThunderDash);
    hit._criticalPer += SparkCritical.Value();
    return hit;
}

void SendSpark(Entity& hero, const std::string& name, HitInfo hit, GuidedShot shot = {}) {
    if (auto* spark = ShowAt(hero.GetCenterPos(), name).Find<RoleArrowEmissive>()) {
        spark->InitGuidShot(hero, std::move(hit), hero._target->GetCenterPos(), shot);
        spark->_isSpear = true;
    }
}
}

ABILITY(ThunderDash, .handler = &AbilityEntity::OnStaffAbility1, .twinCallsAlike = true)

eAbilityReturnType AbilityEntity::OnStaffAbility1(eInputType, const AbilityAim& aim) {
    StaffAbility1(AimedAnywhere(aim));
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::StaffAbility1(Vec2 endPos) {
    constexpr int UsualSparks = 4;
    constexpr float FirstColdSeconds = .5f, ColdSeconds = .15f, HotSeconds = .1f;

    if (Utils::Happens(SparksHeal.Value())) HealHero(SparksHeal.SecondValue() * .01f);
    Tremble();
    if (Utils::Happens(SparksHasten.Value()))
        for (auto type : {Thunder, ThunderDash, Meteor, NovaFreeze}) ResetCoolTime(type, SparksHasten.SecondValue());
    GrantFury(*_entity, SparkFury);

    StrikePose(SideOf(endPos), {.speed = 2.5f, .seconds = .15f, .hasTrail = true});
    Vec2 feet = _entity->GetPosition();
    ShowAt(feet, "Orvane_Staff_Ability_1").SetRotation(Utils::GetZangleFromTwoPosition(feet, endPos));
    if (!HasFoe(*_entity)) return;

    int cold = UsualSparks + ExtraSparks.Count() + MoreExtraSparks.Count();
    for (int i = 0; i < cold; ++i)
        Later(FirstColdSeconds + float(i) * ColdSeconds, [this] { ProcessStaffAbility1Hit(); });

    int hot = IsTwinActive(Card_ThunderDash) ? UsualSparks + ExtraHotSparks.Count() : 0;
    for (int i = 0; i < hot; ++i) Later(float(i) * HotSeconds, [this] { ProcessStaffAbility1Hit2(); });
}

void AbilityEntity::ProcessStaffAbility1Hit() {
    constexpr int Freeze = 2;
    if (!HasFoe(*_entity)) return;

    HitInfo hit = SparkHit(*_entity);
    hit._ccData.push_back({eCCType::Freeze, Freeze});
    SendSpark(*_entity, "Orvane_Staff_Base", std::move(hit));
}

void AbilityEntity::ProcessStaffAbility1Hit2() {
    constexpr int Burns = 4;
    if (!HasFoe(*_entity)) return;

    HitInfo hit = SparkHit(*_entity);
    hit._abilityId = AbilityId(Card_ThunderDash);
    hit._ccData.push_back({eCCType::Fire, Burns, std::make_shared<HitInfo>(hit)});
    SendSpark(*_entity, "wizard_ability_1", std::move(hit), {.delay = GameLoop::Get().random.Range(.4f, .6f)});
}
}
