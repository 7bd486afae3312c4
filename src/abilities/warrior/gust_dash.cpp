// Gust Dash: it cuts through whoever is in his way, and ends in a slash. Storm Dash brings a storm.
#include "abilities/ability_kind.h"
#include "abilities/cast_effects.h"
#include "battle/collider_attack_controller.h"
#include "data/tables/equipment_rows.h"
#include "fx_common_damage.h"
#include "greatsword.h"
#include "warrior_ability_a.h"

namespace Orvane {
namespace {
using enum eAbilityType;
using enum eAbilityReturnType;

constexpr RuneBonus DashKillHeals{1}, DashFury{2}, DashProtects{3}, DashHastensLeap{4};
constexpr RuneBonus StormSize{65}, StormSeconds{66};
constexpr Slayers StormSlayers{.monsters{67}, .bosses{68}};

void ShowGust(const Entity& hero, Vec2 endPos) {
    constexpr float DrawnLength = 6;
    Vec2 way = endPos - hero.GetPosition();
    Node& gust = EffectController::CreateFx("FXGust");
    gust.SetWorldPosition(hero.GetCenterPos());
    gust.SetRotation(way.Angle());
    gust.SetScale({way.Length() / DrawnLength, 1});
}

void RaiseStorm(Entity& hero, HitInfo hit) {
    const AbilitySpecData& row = AbilityRow(Card_Ability_1);
    float seconds = row.value_2 + StormSeconds.Value();
    StormSlayers.Sharpen(hit);

    Node& effect = ShowOn(hero, "warrior_ability_1", seconds + EffectController::UsualSeconds);
    Grow(effect, StormSize.Share());
    if (auto* storm = effect.Find<WarriorAbilityA>()) storm->Init(hero, std::move(hit), seconds, row.value_1);
}
}

ABILITY(Ability_1, .handler = &AbilityEntity::OnWarriorAbility1, .reach = AbilityKind::AlongLine)

eAbilityReturnType AbilityEntity::OnWarriorAbility1(eInputType inputType, const AbilityAim& aim) {
    constexpr float BeyondTarget = 2.5f;
    Vec2 way = aim.Direction * aim._maxSize;
    if (aim.IsAtRest()) {
        auto target = TargetInReach(aim);
        if (!target) return Cancel;
        way = target->direction * std::min(aim._maxSize, target->distance + BeyondTarget);
    }
    if (inputType != eInputType::Up) return Cancel;

    WarriorAbility1(_entity->GetPosition() + way, AbilityHit(*_entity, Ability_1));
    UseAbility(aim._abilityType);
    return None;
}

void AbilityEntity::WarriorAbility1(Vec2 endPos, HitInfo sendHitInfo) {
    ResetCoolTime(Ability_3, DashHastensLeap.Value());
    GrantFury(*_entity, DashFury);
    if (DashProtects.Has()) _entity->_ccEntity->_protectTime = DashProtects.Value();
    Tremble();

    if (IsTwinActive(Card_Ability_1)) RaiseStorm(*_entity, AbilityHit(*_entity, Card_Ability_1));
    StormSlayers.Sharpen(sendHitInfo);

    auto onKill = [this] {
        if (DashKillHeals.Has()) HealHero(DashKillHeals.Share());
    };
    Lease<ColliderAttackController> area = ColliderAttackController::CreateCollider(
        *_entity, sendHitInfo, {.collSize = 1.9f, .update = true, .onKill = onKill});
    if (area) area->SetParentColl(GetNode());

    ShowGust(*_entity, endPos);
    Dash(endPos, [this, area, sendHitInfo, direction = SideOf(endPos)] {
        ProcessWarriorAbility1Hit(sendHitInfo, direction);
        Later(RecoverySeconds, [this, area] {
            if (area) area->RemoveCollider();
            UnlockHero();
        });
    });
}

void AbilityEntity::ProcessWarriorAbility1Hit(const HitInfo& hitInfo, int direction) {
    Swing();
    Later(BladeSeconds, [=, this] {
        Node& effect = ShowWarriorEffectByName("Orvane_Warrior_Ability_1", direction);
        if (auto* slash = effect.Find<FXCommonDamage>()) slash->Init(*_entity, hitInfo);
    });
}
}
