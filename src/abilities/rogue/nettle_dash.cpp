// Nettle Dash: it poisons whoever is in his way. With its twin, Nettle Field, nettles grow where it ends.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/collider_attack_controller.h"
#include "core/angles.h"
#include "effects/orv_sound.h"
#include "rogue_ability_a.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus NettleDashFury{33}, DashPoison{34}, DashDodge{35}, DashHastensBurst{36};
constexpr RuneBonus NettleSize{97}, NettlePoison{98}, NettlesAgainstPoisoned{99}, NettleFury{100};
constexpr SkinBonus SkinDashPoison{17}, SkinNettlePoison{53}, DashFinishes{73};

void SowNettles(Entity& hero, HitInfo hit) {
    constexpr int UsualPoison = 2;
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_9");
    GrantFury(hero, NettleFury);

    hit._damage = TwinsExtraHit(hero, Card_PoisonDash)._damage;
    hit._abilityId = AbilityId(Card_PoisonDash);
    hit._poisonInfo = AgainstPoisoned(NettlesAgainstPoisoned);
    hit._ccData = {{eCCType::Poison, UsualPoison + SkinNettlePoison.Count() + NettlePoison.Count()}};

    Node& effect = ShowAt(hero.GetPosition(), "rogue_ability_1");
    Grow(effect, NettleSize.Share());
    if (auto* nettles = effect.Find<RogueAbilityA>()) nettles->Init(hero, std::move(hit));
}
}

ABILITY(PoisonDash, .handler = &AbilityEntity::OnRogueAbility1, .reach = AbilityKind::AlongLine, .twinCallsAlike = true)

eAbilityReturnType AbilityEntity::OnRogueAbility1(eInputType, const AbilityAim& aim) {
    constexpr float BeyondTarget = 2.5f;
    constexpr int UsualPoison = 2;

    // These two act even when he finds nobody to dash at.
    ResetCoolTime(PoisonExplo, DashHastensBurst.Value());
    GrantDodge(*_entity, DashDodge);

    Vec2 way = aim.Direction * aim._maxSize;
    if (aim.IsAtRest()) {
        auto target = TargetInReach(aim);
        if (!target) return Cancel;
        way = target->direction * std::min(aim._maxSize, target->distance + BeyondTarget);
    }
    GrantFury(*_entity, NettleDashFury);

    HitInfo hit = AbilityHit(*_entity, IsTwinActive(Card_PoisonDash) ? Card_PoisonDash : PoisonDash);
    hit._abilityId = 0;  // only the nettles count as the twin's
    hit._ccData.push_back({eCCType::Poison, UsualPoison + DashPoison.Count() + SkinDashPoison.Count()});
    hit._forceNormalMonsterDeathPercent += DashFinishes.Value();

    RogueAbility1(_entity->GetPosition() + way, std::move(hit));
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::RogueAbility1(Vec2 endPos, HitInfo sendHitInfo) {
    constexpr float RestSeconds = .15f;
    float rotateValue = Utils::GetZangleFromTwoPosition(_entity->GetPosition(), endPos);
    Tremble();
    ShowOn(*_entity, "FXRollingSpear").SetRotation(rotateValue);

    auto onKill = [this] { ResetCoolTime(PoisonDash, WholeCoolTime); };
    Lease<ColliderAttackController> area = ColliderAttackController::CreateCollider(
        *_entity, sendHitInfo, {.collSize = 1.9f, .update = true, .onKill = onKill});
    if (area) area->SetParentColl(GetNode());

    Dash(endPos, [=, this] {
        if (IsTwinActive(Card_PoisonDash)) SowNettles(*_entity, sendHitInfo);
        ShowOn(*_entity, "Orvane_Rogue_Ability_1").SetRotation(rotateValue);
        Later(RestSeconds, [this, area] {
            if (area) area->RemoveCollider();
            UnlockHero();
        });
    });
}
}
